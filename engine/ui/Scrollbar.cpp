#include "engine/ui/Scrollbar.h"

#include "engine/ui/UICamera.h"

#include <algorithm>

REGISTER(Scrollbar)

static const float shortestThumb = 60; // units

void Scrollbar::OnCreate() {
	Place();
}

void Scrollbar::OnResize() {
	Place();
}

void Scrollbar::SetValue(float newValue) {
	float before = value;
	ShowValue(newValue);
	if (value != before) {
		onChanged.Raise(value);
	}
}

void Scrollbar::ShowValue(float newValue) {
	newValue = std::clamp(newValue, 0.f, 1.f);
	if (value != newValue) {
		value = newValue;
		Place();
	}
}

void Scrollbar::SetSize(float newSize) {
	newSize = std::clamp(newSize, 0.f, 1.f);
	if (size != newSize) {
		size = newSize;
		Place();
	}
}

// The thumb stretches between two anchors on its track.
void Scrollbar::Place() {
	if (!thumb || !thumb->GetParent()) {
		return;
	}
	float length = thumb->GetParent()->GetSize().y;
	float part = length > 0 ? std::min(std::max(size, shortestThumb / length), 1.f) : size;
	float start = value * (1 - part);
	thumb->SetAnchors({thumb->GetAnchorMin().x, start}, {thumb->GetAnchorMax().x, start + part});
}

void Scrollbar::OnPointerDown(const PointerEvent& event) {
	Control::OnPointerDown(event);
	if (!thumb || !CanInteract()) {
		return;
	}
	// A finger beside the thumb takes it by its middle.
	Vector2 point = UICamera::ToLocal(thumb, event.position);
	grip = thumb->GetRect().Contains(point) ? point.y - thumb->GetRect().Center().y : 0;
	OnDrag(event);
}

void Scrollbar::OnDrag(const PointerEvent& event) {
	if (!thumb || !thumb->GetParent() || !CanInteract()) {
		return;
	}
	const Node* track = thumb->GetParent();
	Rect rect = track->GetRect();
	float own = thumb->GetSize().y;
	if (rect.height - own < 1) {
		return;
	}
	SetValue((UICamera::ToLocal(track, event.position).y - rect.y - grip - own / 2) / (rect.height - own));
}
