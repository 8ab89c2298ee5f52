#pragma once

#include "engine/core/Action.h"
#include "engine/values/Vector.h"
#include "game/foundation/SingletonPersistent.h"
#include "game/tutorials/UIFocusType.h"

// The dark cover that lets the player see only what to tap: holes, a ring around each, and a hand that taps. It keeps all
// touches from the screen below, and tells who set a hole about those on it and beside it.
//
//	UIFocusHelper::SetFocusOne({.center = button->GetPosition(), .size = {120, 60}, .handIndex = UIFocusHandAnim::CLICK,
//		.OnClickFocusCallback = {this, &Popup::OnBuy}});
//
// Before it exists, nothing here does anything.
class UIFocusHelper : public SingletonPersistent<UIFocusHelper> {
public:
	struct Hole {
		UIFocusType type = UIFocusType::Circle1;
		Vector3 center; // in the world
		Vector2 size;   // half its width and height. None: only the cover
		bool isShowImage = false; // the ring
		UIFocusHandAnim handIndex = UIFocusHandAnim::NONE;
		Action<> OnClickBackgroundCallback;
		Action<> OnClickFocusCallback;
		Action<> OnDoubleClickFocusCallback;
		Action<> OnclickSkipAllCallback;
		UIFocusHandDirection handDirection = UIFocusHandDirection::BOTTOM_RIGHT;
		float delayCircleTime = 0; // seconds until the hole appears
		bool enableOverlay = true; // false: the cover can't be seen
		bool fadeBgAnim = false;
		bool fadeCircleImg = false;
		float blurAlpha = -1; // how dark; -1: as usual
	};
	// This hole alone, or besides those that are there.
	static void SetFocusOne(const Hole& hole);
	static void AddOneFocus(const Hole& hole);
	// Moves the hole of this type, and keeps what taps do.
	static void ChangeOldFocusPositionSize(UIFocusType type, Vector3 center, Vector2 size, bool isShowImage, UIFocusHandAnim handIndex,
		UIFocusHandDirection handDirection = UIFocusHandDirection::BOTTOM_RIGHT);
	static void HideForcus();
	// As dark as usual.
	static void ResetAlphaCover();
	static bool IsActiveFocus();

	COMPONENT(UIFocusHelper, SingletonPersistent<UIFocusHelper>)
};
