#pragma once

#include "engine/core/Component.h"
#include "engine/core/Ref.h"

class Button;
class Image;
class Text;

// A restaurant above the cabinet of trophies.
class TrophyRestItem : public Component {
public:
	int resID = 0;

	void SetUI(int restaurant, bool isChosen);
	void SetChosen(bool isChosen);

protected:
	void OnStart() override;

private:
	void OnClickTab();

	Ref<Image> iconRest;
	Ref<Node> imgBg; // around the chosen one
	Ref<Text> txtRestName;
	Ref<Button> btnTab;
	COMPONENT(TrophyRestItem, Component, iconRest, imgBg, txtRestName, btnTab)
};
