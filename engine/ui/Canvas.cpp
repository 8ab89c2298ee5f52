#include "engine/ui/Canvas.h"

#include "engine/core/Node.h"
#include "engine/ui/UICamera.h"

#include <algorithm>
#include <cmath>

REGISTER(Canvas)
REGISTER(Raycaster)
REGISTER(CanvasGroup)

namespace {
	constexpr std::string_view LAYERS[] = {"Default", "UIGameplay", "UIManager", "UITop"};

	std::vector<Canvas*>& Canvases() {
		static std::vector<Canvas*> canvases;
		return canvases;
	}

	const Vector2 referenceSize(1920, 1080);
}

int Canvas::GetLayerIndex(const std::string& name) {
	auto found = std::ranges::find(LAYERS, name);
	return found == std::end(LAYERS) ? 0 : int(found - LAYERS);
}

void Canvas::OnCreate() {
	Fit();
}

void Canvas::OnEnable() {
	Canvases().push_back(this);
	Fit();
}

void Canvas::OnDisable() {
	std::erase(Canvases(), this);
}

void Canvas::FitAll() {
	for (Canvas* canvas : Canvases()) {
		canvas->Fit();
	}
}

void Canvas::SetMatch(float newMatch) {
	match = newMatch;
	Fit();
}

bool Canvas::IsNested() const {
	return node->GetParent() && node->GetParent()->GetAbove<Canvas>();
}

const Canvas* Canvas::GetSortingCanvas() const {
	return overrideSorting || !IsNested() ? this : node->GetParent()->GetAbove<Canvas>()->GetSortingCanvas();
}

void Canvas::Fit() {
	if (IsNested()) {
		if (isFitted) {
			isFitted = false;
			node->SetAnchors(ownAnchors[0], ownAnchors[1]);
			node->SetSizeDelta(ownSize);
		}
		return;
	}
	if (!isFitted) {
		isFitted = true;
		ownAnchors[0] = node->GetAnchorMin();
		ownAnchors[1] = node->GetAnchorMax();
		ownSize = node->GetSizeDelta();
	}
	Vector2 screen = UICamera::GetScreenSize();
	// Factors are mixed by their logarithms: half way between twice as large and half as large is the same size.
	float pixels = std::exp2(Lerp(std::log2(screen.x / referenceSize.x), std::log2(screen.y / referenceSize.y), match));
	pixels = std::min(pixels, UICamera::GetMostPixelsPerUnit());
	Vector2 size = screen / pixels;
	float scale = pixels / UICamera::GetPixelsPerUnit();
	if (const Node* parent = node->GetParent()) {
		scale /= std::max(parent->GetWorldScale().x, 1e-6f);
	}
	Vector2 place = UICamera::ToWorld(screen * node->GetPivot());
	if (!(node->GetSize() == size) || !(node->GetLocalScale() == Vector3(scale, scale, scale)) || !(Vector2(node->GetPosition()) == place)) {
		node->SetSize(size);
		node->SetLocalScale(scale);
		node->SetPosition({place, node->GetPosition().z});
	}
}
