#pragma once

#include "engine/core/Component.h"

class Image;
class Text;

// "x3" that rises and fades, and then goes for good.
class FxLollipop : public Component {
public:
	void StartMove(int number);

private:
	float timeFly = 1; // seconds
	Ref<Image> imgIcon;
	Ref<Text> txtNumber;

	COMPONENT(FxLollipop, Component, timeFly, imgIcon, txtNumber)
};
