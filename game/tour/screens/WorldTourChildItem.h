#pragma once

#include "engine/core/Component.h"
#include "game/tour/WorldTourData.h"

class Button;
class Image;
class Sprite;
class Text;
class WorldTourLevelItem;

// A restaurant on the world tour's list: its three levels, or what is missing until it opens.
class WorldTourChildItem : public Component {
public:
	void Init(const WorldTourResData& restaurant);
	void OnLock();
	void OnUnLock();
	void LoadAvatarRest();
	// A tap on a closed one says what is missing, one on an open one plays the level to play next.
	void OnClickBtnChoose();
	void OnClickBtnChooseUnLock();
	void UpdateAllLevelButtons();

	WorldTourResData data; // rows are used again: this changes
	std::vector<Ref<WorldTourLevelItem>> levelItems;
	Ref<Node> unlockRoot;
	Ref<Node> tutRoot; // where the lesson points

protected:
	void OnCreate() override;

private:
	bool HasAllKeys() const;

	int totalKeys = 0;
	int goalKeys = 0;

	Ref<Button> btnChoose;
	Ref<Button> btnChooseUnLock;
	Ref<Sprite> cupDis;
	Ref<Sprite> cupEnable;
	Ref<Image> imgCup;
	Ref<Sprite> iconRestDefault;
	Ref<Node> lockRoot;
	Ref<Image> imgRestLock;
	Ref<Image> imgRest;
	Ref<Text> txtRest;
	Ref<Text> txtRequireStar;
	Ref<Text> txtKey;

	COMPONENT(WorldTourChildItem, Component, levelItems, unlockRoot, tutRoot, btnChoose, btnChooseUnLock, cupDis, cupEnable, imgCup, iconRestDefault,
		lockRoot, imgRestLock, imgRest, txtRest, txtRequireStar, txtKey)
};
