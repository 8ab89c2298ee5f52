#include "engine/ui/Scrollbar.h"

#include "engine/ui/UICamera.h"

#include <algorithm>

REGISTER(Scrollbar)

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
	Vector2 track = thumb->GetParent()->GetSize();
	float length = vertical ? track.y : track.x;
	float part = length > 0 ? std::min(std::max(size, minThumb / length), 1.f) : size;
	float start = value * (1 - part);
	Vector2 min = thumb->GetAnchorMin();
	Vector2 max = thumb->GetAnchorMax();
	(vertical ? min.y : min.x) = start;
	(vertical ? max.y : max.x) = start + part;
	thumb->SetAnchors(min, max);
}

void Scrollbar::OnPointerDown(const PointerEvent& event) {
	Control::OnPointerDown(event);
	if (!thumb || !CanInteract()) {
		return;
	}
	// A finger beside the thumb takes it by its middle.
	Vector2 point = UICamera::ToLocal(thumb, event.position) - thumb->GetRect().Center();
	grip = thumb->GetRect().Contains(UICamera::ToLocal(thumb, event.position)) ? (vertical ? point.y : point.x) : 0;
	OnDrag(event);
}

void Scrollbar::OnDrag(const PointerEvent& event) {
	if (!thumb || !thumb->GetParent() || !CanInteract()) {
		return;
	}
	const Node* track = thumb->GetParent();
	Rect rect = track->GetRect();
	Vector2 point = UICamera::ToLocal(track, event.position) - rect.Min();
	float length = vertical ? rect.height : rect.width;
	float own = vertical ? thumb->GetSize().y : thumb->GetSize().x;
	if (length - own < 1) {
		return;
	}
	SetValue(((vertical ? point.y : point.x) - grip - own / 2) / (length - own));
}
