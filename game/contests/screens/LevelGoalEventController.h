#pragma once

#include "game/ui/popups/UIPopWindows.h"

#include <vector>

class Button;
class Image;
class MsgIndicatorController;
class Text;
class UsingPrePlayBoost;
struct LevelEntrance;

// Before a level without end, in the weekly event: the score to beat, what ends the level, and the boosters to take along.
// Its Play button leads from the map into the level, or begins it anew after its end.
class LevelGoalEventController : public UIPopWindows {
public:
	static inline Ref<LevelGoalEventController> Instance; // the one that is open

	// The popup follows a level's end, with the kitchen still behind it.
	void SetOpenByGameLose() { openByGameLose = true; }

	void OnClickBtnPlay();
	void OnClickBtnUpgrade();
	void OnClickBtnInforBoost();
	void OnClickBtnClose() override;
	void OnClickBtnOutSide() override;

	std::vector<Ref<MsgIndicatorController>> list_msg_condition; // explain the conditions: only one is seen

protected:
	void OnEnable() override;
	void OnStart() override;

private:
	void SetTitleName();
	void ShowBestScore();
	void UpdateUpgradeRedPoint();
	void OpenPopupWarningUpgrade();
	void OnLoadRestaurant();
	LevelEntrance GetEntrance() const;
	void LeaveLevel();

	int currentRest = 0;
	bool openByGameLose = false;
	bool isEntering = false; // Play was pressed

	Ref<Text> txtTitle;
	Ref<Text> txtGoal;
	Ref<Image> imgCoin;
	Ref<Node> scoreRoot;
	Ref<Node> conditionRect;
	Ref<Node> redUpgradeNote;
	Ref<Node> lightUpgradeAnim;
	Ref<Button> btnPlay;
	Ref<Button> btnUpgrade;
	Ref<Button> btnInforBoost;
	Ref<UsingPrePlayBoost> boostNoBurn;
	Ref<UsingPrePlayBoost> boostDoubCoin;
	Ref<UsingPrePlayBoost> boostTime;
	Ref<UsingPrePlayBoost> boostCombo;
	Ref<UsingPrePlayBoost> boostHappyHand;

	COMPONENT(LevelGoalEventController, UIPopWindows, txtTitle, txtGoal, imgCoin, scoreRoot, conditionRect, redUpgradeNote, lightUpgradeAnim, btnPlay,
		btnUpgrade, btnInforBoost, boostNoBurn, boostDoubCoin, boostTime, boostCombo, boostHappyHand)
};
