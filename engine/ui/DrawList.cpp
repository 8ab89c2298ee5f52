#include "engine/ui/DrawList.h"

#include "engine/core/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/Sheet.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <unordered_map>

namespace {
	enum class Role { None, Graphic, Canvas, Group, Mask, Control, Sheet };

	// Asked for every component in every frame, so it is remembered for each class.
	Role GetRole(const Component* component) {
		static std::unordered_map<const ComponentType*, Role> roles;
		const ComponentType& type = component->GetType();
		auto [found, isNew] = roles.try_emplace(&type, Role::None);
		if (isNew) {
			const std::pair<const ComponentType&, Role> kinds[] = {{Graphic::type, Role::Graphic}, {Canvas::type, Role::Canvas},
				{CanvasGroup::type, Role::Group}, {RectMask::type, Role::Mask}, {Control::type, Role::Control}, {Sheet::type, Role::Sheet}};
			for (const auto& [kind, role] : kinds) {
				if (type.Is(kind)) {
					found->second = role;
				}
			}
		}
		return found->second;
	}

	// What a node's components mean for drawing. Those that are off count as missing.
	struct Roles {
		Canvas* canvas = nullptr;
		CanvasGroup* group = nullptr;
		Control* control = nullptr;
		Sheet* sheet = nullptr;
		bool hasGraphics = false;
		bool isMask = false;
		bool isCanvasOff = false;
	};

	Roles FindRoles(const Node* node) {
		Roles roles;
		for (Component* component : node->GetComponents()) {
			const Role role = GetRole(component);
			if (!component->IsOn()) {
				roles.isCanvasOff |= role == Role::Canvas;
				continue;
			}
			switch (role) {
				case Role::None: break;
				case Role::Graphic: roles.hasGraphics = true; break;
				case Role::Canvas: roles.canvas = static_cast<Canvas*>(component); break;
				case Role::Group: roles.group = static_cast<CanvasGroup*>(component); break;
				case Role::Mask: roles.isMask = true; break;
				case Role::Control: roles.control = static_cast<Control*>(component); break;
				case Role::Sheet: roles.sheet = static_cast<Sheet*>(component); break;
			}
		}
		return roles;
	}

	bool IsUpright(const Affine& place) {
		return place.right.y == 0 && place.up.x == 0;
	}
}

DrawList::DrawList() {
	for (Node* root : Scenes::GetRoots()) {
		if (root->IsActive()) {
			Walk(root, Look(), AddLayer(0, 0));
		}
	}
}

size_t DrawList::AddLayer(int layer, int order) {
	layers.push_back({layer, order, {}});
	return layers.size() - 1;
}

void DrawList::EnterCanvas(const Canvas* canvas, Look& look, size_t& layer) {
	auto* raycaster = canvas->node->Get<Raycaster>();
	if (canvas->IsNested() && !canvas->IsOverridingSorting()) {
		look.takesTouches = raycaster ? raycaster->IsOn() : look.takesTouches;
		return;
	}
	layer = AddLayer(Canvas::GetLayerIndex(canvas->GetSortingLayer()), canvas->GetSortingOrder());
	look.takesTouches = raycaster && raycaster->IsOn();
	look.isClipped = false;
}

void DrawList::EnterSheet(const Sheet* sheet, Look& look) {
	Affine parent = sheet->node->GetParent() ? sheet->node->GetParent()->GetWorld() : Affine();
	Cut(sheet->region.Move(look.view * parent), look);
	look.view = look.view * parent * sheet->view * parent.Inverse();
	look.passesTouches = true;
}

void DrawList::Clip(const Node* node, Look& look) {
	if (!IsUpright(look.view * node->GetWorld())) {
		Cut(Region(node->GetRect()).Move(look.view * node->GetWorld()), look);
		return;
	}
	Rect rect = node->GetWorldRect();
	Vector2 corner = look.view.Point(rect.Min());
	Vector2 size = look.view.Point(rect.Max()) - corner;
	rect = {corner.x, corner.y, size.x, size.y};
	look.clip = look.isClipped ? look.clip.Cut(rect) : rect;
	look.isClipped = true;
}

void DrawList::Cut(const Region& region, Look& look) {
	regions.push_back(look.region ? look.region->Cut(region) : region);
	look.region = &regions.back();
}

void DrawList::EnterGroup(const CanvasGroup* group, Look& look) {
	look.alpha *= group->GetAlpha();
	look.passesTouches = look.passesTouches || !group->IsBlockingTouches();
}

void DrawList::AddGraphics(const Node* node, const Look& look, size_t layer) {
	for (Component* component : node->GetComponents()) {
		if (!component->IsOn() || GetRole(component) != Role::Graphic) {
			continue;
		}
		size_t own = layer;
		auto* renderer = component->GetType().Is(Renderer::type) ? static_cast<Renderer*>(component) : nullptr;
		if (renderer && renderer->IsSortingItself()) {
			const std::string& name = renderer->GetSortingLayer();
			own = AddLayer(name.empty() ? layers[layer].layer : Canvas::GetLayerIndex(name), renderer->GetSortingOrder());
		}
		layers[own].items.push_back({static_cast<Graphic*>(component), look});
	}
}

void DrawList::Walk(Node* node, Look look, size_t layer) {
	const Roles roles = FindRoles(node);
	const Vector3 scale = node->GetLocalScale();
	if (scale.x == 0 || scale.y == 0 || roles.isCanvasOff || (roles.sheet && roles.sheet->isHidden)) {
		return; // with all that is below it
	}
	if (roles.sheet && roles.sheet->isCut) {
		EnterSheet(roles.sheet, look);
	}
	if (roles.canvas) {
		EnterCanvas(roles.canvas, look, layer);
	}
	if (roles.group) {
		EnterGroup(roles.group, look);
	}
	if (roles.control) {
		look.view = look.view * roles.control->GetPressView();
	}
	if (roles.hasGraphics) {
		AddGraphics(node, look, layer);
	}
	if (roles.isMask) {
		Clip(node, look);
	}
	if (roles.control) {
		look.view = look.view * roles.control->GetContentView();
	}
	for (Node* child : node->GetChildren()) {
		if (child->IsActive()) {
			Walk(child, look, layer);
		}
	}
}

std::vector<const DrawList::Item*> DrawList::Sort(const std::string& below) {
	const int end = below.empty() ? std::numeric_limits<int>::max() : Canvas::GetLayerIndex(below);
	std::stable_sort(layers.begin(), layers.end(), [](const Layer& a, const Layer& b) { return a.layer != b.layer ? a.layer < b.layer : a.order < b.order; });
	std::vector<const Item*> items;
	for (const Layer& layer : layers) {
		for (const Item& item : layer.items) {
			if (layer.layer < end) {
				items.push_back(&item);
			}
		}
	}
	return items;
}

std::vector<Graphic*> DrawList::FindAll(Vector2 world) {
	std::vector<const Item*> items = Sort();
	std::vector<Graphic*> found;
	for (size_t i = items.size(); i-- > 0;) {
		Graphic* graphic = items[i]->graphic;
		const Look& look = items[i]->look;
		if (!graphic->IsTappable() || !look.takesTouches || look.passesTouches || (look.isClipped && !look.clip.Contains(world))
			|| (look.region && !look.region->Contains(world))) {
			continue;
		}
		// What is shrunk to nothing can't be hit.
		if (std::abs(graphic->node->GetWorld().Determinant()) > 1e-6f && graphic->Contains(graphic->node->ToLocal(world))) {
			found.push_back(graphic);
		}
	}
	return found;
}
