#pragma once

#include "engine/core/Action.h"
#include "engine/motion/Tween.h"
#include "engine/values/Rect.h"
#include "game/foundation/SingletonPersistent.h"
#include "game/tutorials/UIFocusType.h"

#include <array>
#include <vector>

class Button;
class Graphic;
class HoleMask;
class SkeletonView;

// The dark cover that lets the player see only what to tap: holes, a ring around each, and a hand that taps. It keeps all
// touches from the screen below, and calls back for those on a hole and beside it.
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
		Action<> OnclickSkipAllCallback; // unused: lessons have no button to skip them
		UIFocusHandDirection handDirection = UIFocusHandDirection::BOTTOM_RIGHT;
		float delayCircleTime = 0; // seconds until the hole appears
		bool enableOverlay = true; // false: the cover can't be seen
		bool fadeBgAnim = false;
		bool fadeCircleImg = false;
		float blurAlpha = -1; // how dark; -1: as usual
	};
	// Shows this hole alone, or besides those that are there.
	static void SetFocusOne(const Hole& hole);
	static void AddOneFocus(const Hole& hole);
	// Moves the hole of this type, and keeps what taps do.
	static void ChangeOldFocusPositionSize(UIFocusType type, Vector3 center, Vector2 size, bool isShowImage, UIFocusHandAnim handIndex,
		UIFocusHandDirection handDirection = UIFocusHandDirection::BOTTOM_RIGHT);
	static void HideForcus();
	// Makes the cover as dark as usual.
	static void ResetAlphaCover();
	static bool IsActiveFocus();
	// Where its holes and the hand are, in the world.
	static std::vector<Rect> GetLit();
	// The window has another shape. Whoever has set holes moves them to where their targets stand now.
	static inline Listeners<> onScreenChanged;

	// --- for the rings, which take the taps on the holes ---
	bool IsClickWanted(int focusIndex) const { return bool(taps.at(focusIndex).click); }
	bool IsDoubleClickWanted(int focusIndex) const { return bool(taps.at(focusIndex).doubleClick); }
	void OnClickFocus(int focusIndex) const { taps.at(focusIndex).click(); }
	void OnDoubleClickFocus(int focusIndex) const { taps.at(focusIndex).doubleClick(); }

protected:
	void OnStart() override;
	void OnUpdate() override;

private:
	static constexpr int FOCUS_COUNT = 6; // one of each UIFocusType
	// Which holes the cover can have.
	enum class UIFocusShaderType { NONE, Circle, Rect, Circle_Rect, TwoCircle, ThreeCircle, Full };
	struct Taps {
		Action<> background;
		Action<> click;
		Action<> doubleClick;
	};

	void ChooseShader(const Hole& hole);
	void Add(const Hole& hole);
	void ShowCover(const Hole& hole);
	void Place(const Hole& hole);
	void PlaceHole(UIFocusType type, Vector3 center, Vector2 size, UIFocusHandAnim handIndex, UIFocusHandDirection handDirection);
	void ShowRing(const Hole& hole);
	void OnSetHandDirection(UIFocusHandDirection handDirection, UIFocusHandAnim handAnim);
	void OnClickBackground();
	void ResetView();
	void ChangeShader(UIFocusShaderType toShaderType);
	// Cuts the hole of this type into the cover.
	void SetHole(UIFocusType type, Vector2 center, Vector2 size);

	Ref<Node> rootNode;
	Ref<HoleMask> _coverImage;
	Ref<Button> btnBackground;
	std::vector<Ref<Graphic>> imgFocus; // the rings, by UIFocusType
	Ref<Node> handImg;
	Ref<SkeletonView> skeletonHand;
	Ref<Node> doubleClickRoot; // tells that it takes two taps

	std::array<Taps, FOCUS_COUNT> taps;
	RoutineHandle placing; // a hole that is still to appear
	float screenRatio = 0;
	Tween settling; // a moment in which the screen below follows the window
	bool changedOldPosAndSize = false; // the hole was moved before it appeared
	float coverImgDefaultAlpha = 0.22f;
	int hiddenIn = -1; // the frame in which the cover was hidden last
	UIFocusShaderType currentShaderType = UIFocusShaderType::NONE;
	Vector2 currentShaderCenter; // of the hole that was set last
	Vector2 currentShaderSize;

	COMPONENT(UIFocusHelper, SingletonPersistent<UIFocusHelper>, rootNode, _coverImage, btnBackground, imgFocus, handImg, skeletonHand, doubleClickRoot)
};
