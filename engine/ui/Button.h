#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/drawing/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/PointerEvent.h"
#include "engine/ui/WiredCall.h"

// What buttons, toggles, sliders and input fields share: they can be switched off, and they show it when a finger is on them.
// The press is shown in real time, also while the game's time stands still, and never touches the node's own scale.
class Control : public Component, public TakesPress {
public:
	// False: it ignores touches, but still keeps them from what lies behind it.
	void SetInteractable(bool isInteractable);
	// Its own flag.
	bool IsInteractable() const { return interactable; }
	// Switched on, itself and with all groups above.
	bool CanInteract() const;
	bool IsPressed() const { return isPressed; }

	// The picture that shows its state: the one beside it unless the template names another.
	Image* GetPicture() const;
	// Its look when it isn't pressed.
	void SetSprite(Sprite* normal, Sprite* pressed = nullptr);

	void OnPointerDown(const PointerEvent& event) override;
	void OnPointerUp(const PointerEvent& event) override;

protected:
	void OnCreate() override;
	void OnEnable() override;
	void OnDisable() override;
	void ShowState();

	bool interactable = true;
	Ref<Image> picture;
	Ref<Sprite> pressedSprite;
	Ref<Sprite> disabledSprite;
	Color disabledColor; // the picture's colour is multiplied with it
	bool bounces = true; // gets a little smaller under the finger
	float pressedShift = 0; // how far what lies on it moves down while it is pressed

	COMPONENT(Control, Component, interactable, picture, pressedSprite, disabledSprite, disabledColor, bounces, pressedShift)

private:
	friend class UIRenderer;
	float GetPressScale() const;
	Vector2 GetContentShift() const;

	bool isPressed = false;
	double changeTime = -1; // real time of the last press or release
	Ref<Sprite> normalSprite;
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
	// As a tap does, when it is switched on.
	void Click();

	void OnPointerClick(const PointerEvent& event) override;

private:
	std::vector<WiredCall> calls; // run before the listeners

	COMPONENT(Button, Control, calls)
};
