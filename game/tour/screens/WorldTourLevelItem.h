#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"

class Button;
class Image;
class Text;
class WorldTourChildItem;

// One of the three levels that a restaurant has on the world tour: how often it was won, and the way into it.
class WorldTourLevelItem : public Component {
public:
	// level: its number in the restaurant. Nothing runs levelAction yet.
	void Init(Action<> levelAction, int level, WorldTourChildItem* controller);
	// Marks the level if it is the one that was chosen.
	void UpdateLevelButtonBG();
	void SetChooseBG();
	void SetNormalBG();
	void OnLock();
	void OnUnLock();
	// Starts the level, or says why it can't be played.
	void OnClickBtnLevel();
	// Opens the list of restaurants, which downloads this one.
	static void OpenNaviAndDownload(int rest_id);

protected:
	void OnCreate() override;

private:
	// Tells the player what keeps him from the level. False when nothing does.
	bool TellObstacle() const;
	void StartLevel();

	Action<> levelAction;
	Ref<WorldTourChildItem> controller;
	int currentLvl = 1;  // its number in the restaurant
	int currentTier = 1; // how often it was won

	int worldTourLvl = 1; // its number on the tour
	Ref<Node> flareEffect;
	Ref<Node> lvlChooseBG;
	Ref<Node> lvlNormalBG;
	Ref<Node> lvlOpenRoot;
	Ref<Node> lvlLockRoot;
	Ref<Text> txtLevelLock;
	Ref<Text> txtLevel;
	Ref<Text> txtLevel2;
	Ref<Button> btnLevel;
	std::vector<Ref<Image>> stars;

	COMPONENT(WorldTourLevelItem, Component, worldTourLvl, flareEffect, lvlChooseBG, lvlNormalBG, lvlOpenRoot, lvlLockRoot, txtLevelLock, txtLevel,
		txtLevel2, btnLevel, stars)

	// --- nothing calls these yet ---
public:
	void OnDisableClick() {}
};
