#pragma once

#include "engine/core/Component.h"

class Button;
class Text;

// The map's button for the special offer.
class SpecialOfferButton : public Component {
public:
	void SetCountDown(const std::string& text);
	void SetActive(bool isShown);

private:
	Ref<Text> txtCountDown;
	Ref<Text> txtSale;
	Ref<Button> btnSpecialOffer;

	COMPONENT(SpecialOfferButton, Component, txtCountDown, txtSale, btnSpecialOffer)
};
