/*
 * Pointer events set isHeld and isPressed, and ShowPressed turns each change of isPressed into a
 * time and a sprite. The views work out the movement from that time when asked, so no step of an
 * animation is stored. A click goes its own way: it asks CanInteract again, then runs the wired
 * calls, the button's listeners and the shared ones.
 */
#include "engine/ui/Button.h"

#include "engine/core/Time.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UICamera.h"
#include "engine/values/Ease.h"

#include <algorithm>

REGISTER(Control)
REGISTER(Button)

namespace {
	const float pressedScale = 0.94f;
	const float pressTime = 0.06f;
	const float releaseTime = 0.24f;
}

void Control::SetInteractable(bool isInteractable) {
	if (interactable != isInteractable) {
		interactable = isInteractable;
		// A finger that is still down no longer counts: it must press anew once the control is
		// switched on again.
		isHeld = false;
		ShowPressed(false);
		ShowSprite();
	}
}

bool Control::CanInteract() const {
	if (!interactable || !IsOn()) {
		return false;
	}
	// Begins at the control's own node, so a group beside it counts, too.
	for (const Node* above = node; above; above = above->GetParent()) {
		auto* group = above->Get<CanvasGroup>();
		if (group && group->IsOn() && !group->IsInteractable()) {
			return false;
		}
	}
	return true;
}

Image* Control::GetPicture() const {
	return picture ? picture.Get() : node->Get<Image>();
}

void Control::SetSprite(Sprite* normal, Sprite* pressed) {
	pressedSprite = pressed;
	// With both forgotten, ShowSprite takes the new sprite as the normal one instead of putting
	// the old one back.
	normalSprite = nullptr;
	shownSprite = nullptr;
	if (Image* image = GetPicture()) {
		image->SetSprite(normal);
	}
	ShowSprite();
}

void Control::OnEnable() {
	ShowSprite();
}

void Control::OnDisable() {
	isHeld = false;
	isPressed = false;
	// Drops a bounce that is still running.
	changeTime = -1;
	ShowSprite();
}

void Control::OnPointerDown(const PointerEvent&) {
	isHeld = CanInteract();
	ShowPressed(isHeld);
}

void Control::OnPointerUp(const PointerEvent&) {
	isHeld = false;
	ShowPressed(false);
}

void Control::OnPointerEnter(const PointerEvent&) {
	// A finger that slid off and returns presses again, but only if it went down here.
	ShowPressed(isHeld);
}

void Control::OnPointerExit(const PointerEvent&) {
	ShowPressed(false);
}

void Control::ShowPressed(bool isShown) {
	if (isPressed != isShown) {
		isPressed = isShown;
		changeTime = Time::real;
		ShowSprite();
	}
}

// Shows the sprite of the present state. A sprite that somebody else has set meanwhile becomes the normal one.
void Control::ShowSprite() {
	Image* image = GetPicture();
	if (!image) {
		return;
	}
	Sprite* wanted = !interactable ? disabledSprite.Get() : isPressed ? pressedSprite.Get() : nullptr;
	// True only while the picture still has the sprite that was set here.
	bool isOther = shownSprite && image->GetSprite() == shownSprite;
	if (isOther && normalSprite) {
		image->SetSprite(normalSprite);
	}
	normalSprite = image->GetSprite();
	shownSprite = wanted;
	if (wanted) {
		image->SetSprite(wanted);
	}
}

Affine Control::GetPressView() const {
	float passed = float(Time::real - changeTime);
	if (!bounces || changeTime < 0 || (!isPressed && passed >= releaseTime)) {
		return {};
	}
	float part = isPressed ? Ease::OutQuad(std::min(passed / pressTime, 1.f)) : 1 - Ease::OutBack(std::min(passed / releaseTime, 1.f), 4);
	float scale = Lerp(1.f, pressedScale, part);
	Vector2 center = node->ToWorld(node->GetRect().Center());
	// Keeps the center in place: at 100 and scale 0.94, 94 + 6 is 100 again.
	return {{scale, 0}, {0, scale}, center * (1 - scale)};
}

Affine Control::GetContentView() const {
	if (!isPressed || pressedShift == 0) {
		return {};
	}
	return {{1, 0}, {0, 1}, node->GetWorld().Direction({0, -pressedShift})};
}

// Whether it covers the whole screen: such a button only keeps touches from what lies behind, or closes a popup.
static bool IsCover(const Node* node) {
	Vector2 one = UICamera::ToScreen(node, node->GetRect().Min());
	Vector2 other = UICamera::ToScreen(node, node->GetRect().Max());
	Vector2 screen = UICamera::GetScreenSize();
	return std::min(one.x, other.x) <= 0 && std::min(one.y, other.y) <= 0 && std::max(one.x, other.x) >= screen.x && std::max(one.y, other.y) >= screen.y;
}

void Button::OnPointerClick(const PointerEvent&) {
	Click();
}

void Button::Click() {
	if (CanInteract()) {
		// The wired calls may destroy the button, and its onClick with it; onAnyClick is static
		// and outlives it.
		Ref<Button> self = this;
		// Measured first, since the calls may move or destroy the node.
		bool isSeen = !IsCover(node);
		WiredCall::RunAll(calls, node);
		if (self) {
			onClick.Raise();
		}
		if (isSeen) {
			onAnyClick.Raise();
		}
	}
}
