#pragma once

#include "engine/core/Component.h"
#include "game/shop/STARTERPACK_TYPE.h"

class Button;
class Text;

// The map's button for the current restaurant's starter pack, with its countdown.
class StarterPackBtn : public Component {
public:
	// Remembers which pack it is.
	bool IsAvailable(int resId);
	void CountDown(int resId);
	void Show();
	void Hide();

private:
	Ref<Button> btnStarterPack;
	Ref<Text> txtCountDown;
	STARTERPACK_TYPE currentPack = STARTERPACK_TYPE::NONE;

	COMPONENT(StarterPackBtn, Component, btnStarterPack, txtCountDown)
};
