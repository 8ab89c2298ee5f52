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
	// The first is for a closed restaurant, and says what is missing. The second is for an open one, and plays its next level.
	void OnClickBtnChoose();
	void OnClickBtnChooseUnLock();
	void UpdateAllLevelButtons();

	WorldTourResData data; // changes when the list uses the row for another restaurant
	std::vector<Ref<WorldTourLevelItem>> levelItems;
	Ref<Node> unlockRoot;
	Ref<Node> tutRoot; // where the lesson points

protected:
	void OnCreate() override;

private:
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
