/*
 * Declares a press effect for a node: the pointer handlers choose a scale, and ScaleTo animates
 * towards it.
 */
#pragma once

#include "engine/core/Component.h"
#include "engine/motion/Tween.h"
#include "engine/ui/PointerEvent.h"

// Lets its object give way under the finger.
class UIButtonAnimation : public Component, public TakesPress {
public:
	void OnPointerDown(const PointerEvent& event) override;
	void OnPointerUp(const PointerEvent& event) override;

protected:
	void OnCreate() override;
	void OnDestroy() override;

private:
	void ScaleTo(Vector3 scale);

	// What the node returns to; OnCreate replaces it with the node's own scale.
	Vector3 originalScale = {1, 1, 1};
	// The latest animation, kept so that it can be stopped.
	Tween tween;

	COMPONENT(UIButtonAnimation, Component)
};
