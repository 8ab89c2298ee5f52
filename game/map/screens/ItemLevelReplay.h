#pragma once

#include "engine/core/Component.h"

class Button;
class Image;
class Text;

// One stage of a level that is complete, in the list that ItemLevel opens.
class ItemLevelReplay : public Component {
public:
	Ref<Node> objRoot;

	void InitDataReplay(int indexItem);
	// The stage in the middle of the list stands out.
	void OnChangeBgItem(float scale);

protected:
	void OnStart() override;

private:
	void OnClickButtonLevel();

	Ref<Button> btnLevel;
	Ref<Text> txtLevel;
	Ref<Image> imgBackground;
	Ref<Image> iconStar;
	int tier = 1;

	COMPONENT(ItemLevelReplay, Component, objRoot, btnLevel, txtLevel, imgBackground, iconStar)
};
