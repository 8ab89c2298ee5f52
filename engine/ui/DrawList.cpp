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
	enum Kind { GraphicPart = 1, RendererPart = 2, CanvasPart = 4, GroupPart = 8, MaskPart = 16, ControlPart = 32, SheetPart = 64, HiddenPart = 128 };

	// What a component means for drawing. Asked for every component in every frame, so it is remembered for each class.
	int GetPart(const Component* component) {
		static std::unordered_map<const ComponentType*, int> parts;
		const ComponentType& type = component->GetType();
		auto [found, isNew] = parts.try_emplace(&type, 0);
		if (isNew) {
			found->second = type.Is(Renderer::type) ? GraphicPart | RendererPart : type.Is(Graphic::type) ? GraphicPart : type.Is(Canvas::type) ? CanvasPart
				: type.Is(CanvasGroup::type) ? GroupPart : type.Is(RectMask::type) ? MaskPart : type.Is(Control::type) ? ControlPart
				: type.Is(Sheet::type) ? SheetPart : 0;
		}
		return found->second;
	}

	// What all components of an object mean, without those that are off. HiddenPart: nothing at or below the object is drawn.
	int GetParts(const Node* node) {
		Vector3 scale = node->GetLocalScale();
		if (scale.x == 0 || scale.y == 0) { // a usual way to hide something for a while
			return HiddenPart;
		}
		int parts = 0;
		for (const Component* component : node->GetComponents()) {
			int part = GetPart(component);
			if (part == CanvasPart && !component->IsOn()) {
				return HiddenPart;
			}
			parts |= component->IsOn() ? part : 0;
		}
		return parts;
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

void DrawList::Add(Graphic* graphic, bool isRenderer, const Look& look, size_t layer) {
	auto* renderer = isRenderer ? static_cast<Renderer*>(graphic) : nullptr;
	if (renderer && renderer->IsSortingItself()) {
		const std::string& name = renderer->GetSortingLayer();
		layer = AddLayer(name.empty() ? layers[layer].layer : Canvas::GetLayerIndex(name), renderer->GetSortingOrder());
	}
	layers[layer].items.push_back({graphic, look});
}

void DrawList::Walk(Node* node, Look look, size_t layer) {
	const int parts = GetParts(node);
	if (parts & HiddenPart) {
		return;
	}
	if (parts & SheetPart) {
		auto* sheet = node->Get<Sheet>();
		if (sheet->isHidden) {
			return;
		}
		if (sheet->isCut) {
			EnterSheet(sheet, look);
		}
	}
	const Control* control = nullptr;
	if (parts & (CanvasPart | GroupPart | ControlPart)) {
		for (Component* component : node->GetComponents()) {
			switch (component->IsOn() ? GetPart(component) : 0) {
				case CanvasPart: EnterCanvas(static_cast<Canvas*>(component), look, layer); break;
				case GroupPart: EnterGroup(static_cast<CanvasGroup*>(component), look); break;
				case ControlPart: control = static_cast<Control*>(component); break;
			}
		}
	}
	if (control) {
		look.view = look.view * control->GetPressView();
		look.alpha *= control->interactable ? 1 : control->disabledAlpha;
	}
	if (parts & GraphicPart) {
		for (Component* component : node->GetComponents()) {
			int part = component->IsOn() ? GetPart(component) : 0;
			if (part & GraphicPart) {
				Add(static_cast<Graphic*>(component), part & RendererPart, look, layer);
			}
		}
	}
	if (parts & MaskPart) {
		Clip(node, look);
	}
	if (control) {
		look.view = look.view * control->GetContentView();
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
