#pragma once

#include "engine/ui/Button.h"

class Image;
class Text;

// A tab of a board. The weekly event also has some for its restaurants.
class ButtonLeader : public Component {
public:
	void SetChosen(bool isChosen);
	// 0 hides the tab.
	void SetRestaurant(int resID);

private:
	Ref<Node> tabChoose;
	Ref<Node> tabHide;
	Ref<Image> iconRes;
	Ref<Node> lockRoot; // it can't be played yet
	Ref<Text> txtName;

	COMPONENT(ButtonLeader, Component, tabChoose, tabHide, iconRes, lockRoot, txtName)
};
