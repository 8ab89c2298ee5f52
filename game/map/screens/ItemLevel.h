#pragma once

#include "engine/core/Component.h"

class Button;
class Image;
class Sprite;
class Text;

// A level in a list that snaps. Once all its stages are won, a tap lets the player choose one of them. Nothing opens that list yet: on the
// map, levels are LevelItems.
class ItemLevel : public Component {
public:
	Ref<Node> objRoot;

	void InitData(int indexItem);
	// A cell in the middle of the list names its stage, too.
	void SetTextLevel(float scale);

	// The picture of so many stars side by side; null for none.
	static Sprite* GetStarSprite(int stars);

protected:
	void OnStart() override;

private:
	void OnClickButtonLevel();

	Ref<Button> btnLevel;
	Ref<Text> txtLevel;
	Ref<Image> imgBackground;
	Ref<Image> iconStar;
	Ref<Node> imgIconNew;
	Ref<Node> imgIconLock;

	int numLevel = 1;
	int currentlevel = 1; // the next one to play
	int numStage = 1;
	int tier = 0; // the stage that is played next; above numStage once all are won

	COMPONENT(ItemLevel, Component, objRoot, btnLevel, txtLevel, imgBackground, iconStar, imgIconNew, imgIconLock)
};
