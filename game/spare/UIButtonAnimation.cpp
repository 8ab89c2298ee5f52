/*
 * Shrinks the node to nine tenths of its scale on a press and brings it back on release.
 */
#include "game/spare/UIButtonAnimation.h"

#include "engine/core/Node.h"

REGISTER(UIButtonAnimation)

void UIButtonAnimation::OnCreate() {
	originalScale = node->GetLocalScale();
}

void UIButtonAnimation::OnPointerDown(const PointerEvent&) {
	ScaleTo(originalScale * 0.9f);
}

void UIButtonAnimation::OnPointerUp(const PointerEvent&) {
	ScaleTo(originalScale);
}

void UIButtonAnimation::ScaleTo(Vector3 scale) {
	// The old tween has to stop first, or two would pull at the same scale.
	tween.Kill();
	tween = Tween::Scale(node, scale, 0.2f);
}

void UIButtonAnimation::OnDestroy() {
	tween.Kill();
	node->SetLocalScale(originalScale);
}
