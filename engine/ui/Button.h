#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/drawing/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/PointerEvent.h"
#include "engine/ui/WiredCall.h"

// What buttons, toggles, sliders and input fields share: they can be switched off, and they show it when a finger is on them.
// The press is shown in real time, also while the game's time stands still, and never touches the node's own scale.
class Control : public Component, public TakesPress, public TakesHover {
public:
	// False: it ignores touches, but still keeps them from what lies behind it.
	void SetInteractable(bool isInteractable);
	// Its own setting. CanInteract knows the groups above, too.
	bool IsInteractable() const { return interactable; }
	// Whether a touch does something: the control and all groups above it are switched on.
	bool CanInteract() const;
	bool IsPressed() const { return isPressed; }

	// The picture that shows its state: the one beside it unless the template names another.
	Image* GetPicture() const;
	// Sets the picture's sprites: the usual one, and the one while it is pressed.
	void SetSprite(Sprite* normal, Sprite* pressed = nullptr);
	Sprite* GetPressedSprite() const { return pressedSprite; }

	void OnPointerDown(const PointerEvent& event) override;
	void OnPointerUp(const PointerEvent& event) override;
	void OnPointerEnter(const PointerEvent& event) override;
	void OnPointerExit(const PointerEvent& event) override;

protected:
	void OnEnable() override;
	void OnDisable() override;

	bool interactable = true;
	Ref<Image> picture;
	Ref<Sprite> pressedSprite;
	Ref<Sprite> disabledSprite;
	bool bounces = true;    // gets a little smaller under the finger
	float pressedShift = 0; // how far what lies on it moves down while it is pressed

	COMPONENT(Control, Component, interactable, picture, pressedSprite, disabledSprite, bounces, pressedShift)

private:
	friend class DrawList;
	// How the press moves the whole control, and what lies on it. In the world.
	Affine GetPressView() const;
	Affine GetContentView() const;

	void ShowPressed(bool isShown);
	void ShowSprite();

	bool isHeld = false;    // by a finger, wherever that is now
	bool isPressed = false; // the finger is on it
	double changeTime = -1; // real time of the last press or release
	Ref<Sprite> normalSprite; // while another one is shown
	Ref<Sprite> shownSprite;
};

// Something to tap.
//
//	btnBuy->onClick.Add(this, &UIBuyHeart::OnClickBtnBuy);
//	btnBuy->onClick.Clear();     // drops these, never the calls wired in the template
//
// Listeners may change the list, the button or the whole popup while they run.
class Button : public Control, public TakesClick {
public:
	Listeners<> onClick;
	// Raised after a click of any button and all that it did. A button that covers the whole screen doesn't count: nobody sees it.
	static inline Listeners<> onAnyClick;
	// Does what a tap does; nothing while the button is switched off.
	void Click();

	void OnPointerClick(const PointerEvent& event) override;

private:
	std::vector<WiredCall> calls; // run before the listeners

	COMPONENT(Button, Control, calls)
};
