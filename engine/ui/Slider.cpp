#include "engine/ui/Slider.h"

#include "engine/ui/UICamera.h"

#include <algorithm>
#include <cmath>

REGISTER(Slider)

void Slider::OnCreate() {
	ShowValue(value);
}

void Slider::OnResize() {
	Place();
}

void Slider::SetValue(float newValue) {
	float before = value;
	ShowValue(newValue);
	if (value != before) {
		onChanged.Raise(value);
	}
}

void Slider::ShowValue(float newValue) {
	value = std::clamp(wholeNumbers ? std::round(newValue) : newValue, minValue, std::max(minValue, maxValue));
	Place();
}

void Slider::Place() {
	float part = maxValue > minValue ? (value - minValue) / (maxValue - minValue) : 0;
	if (knob) {
		knob->SetAnchors({part, knob->GetAnchorMin().y}, {part, knob->GetAnchorMax().y});
		knob->SetAnchoredPosition({0, knob->GetAnchoredPosition().y});
	}
	if (fill) {
		float width = fill->GetParent() ? fill->GetParent()->GetSize().x : 0;
		float least = width > 0 && part > 0 ? std::min(minFill / width, 1.f) : 0;
		fill->SetAnchors({0, fill->GetAnchorMin().y}, {std::max(part, least), fill->GetAnchorMax().y});
	}
}

// A finger that goes up or down scrolls the list that the slider stands in.
bool Slider::SuitsDrag(Vector2 way) const {
	return std::abs(way.x) >= std::abs(way.y);
}

void Slider::OnPointerDown(const PointerEvent& event) {
	Control::OnPointerDown(event);
	Follow(event);
}

void Slider::OnDrag(const PointerEvent& event) {
	Follow(event);
}

void Slider::Follow(const PointerEvent& event) {
	if (!CanInteract()) {
		return;
	}
	const Node* track = knob && knob->GetParent() ? knob->GetParent() : node;
	Rect rect = track->GetRect();
	if (rect.width > 0) {
		float part = (UICamera::ToLocal(track, event.position).x - rect.x) / rect.width;
		SetValue(minValue + (maxValue - minValue) * std::clamp(part, 0.f, 1.f));
	}
}
