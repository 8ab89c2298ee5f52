#pragma once

#include "engine/core/Component.h"

class Button;
class Text;

// The map's button for a restaurant's pack of coins.
class CoinPackBtn : public Component {
public:
	void Show();
	void Hide();

private:
	Ref<Button> btnCoinPack;
	Ref<Text> txtTime;

	COMPONENT(CoinPackBtn, Component, btnCoinPack, txtTime)
};
