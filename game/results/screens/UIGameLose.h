#pragma once

#include "engine/ui/Image.h"
#include "game/ui/popups/UIPopWindows.h"

class GridLayout;
class HeartAnimation;
class MsgIndicatorController;
class UsingPrePlayBoost;

namespace Gameplay {
	struct GameplayDataRow;
}

// The popup after a lost level of a restaurant: how close it was, the coins that the player keeps, and what could help next
// time. The level opens it once the loss is booked.
class UIGameLose : public UIPopWindows {
public:
	static inline Ref<UIGameLose> Instance; // the one that is open
	// Bubbles of other objects that are to go with it. Its booster buttons keep their own.
	std::vector<Ref<MsgIndicatorController>> list_msg;

	void OnShow() override;
	void OnClickBtnOutSide() override {}

	void OnClickButtonReplay();
	void OnClickCancel();
	void OnClickBtnUpgrade();
	void OnClickBtnInforBoost();
	void OnClickBtnHelp();

protected:
	void OnEnable() override;
	void OnStart() override;
	void OnResize() override;
	void OnDestroy() override;

private:
	void ShowTitle(const Gameplay::GameplayDataRow& row);
	void ShowGoal(const Gameplay::GameplayDataRow& row);
	void ReportLoss(const Gameplay::GameplayDataRow* row);
	void CreditCoins();
	void RemindOfUpgrades();
	void UpdateUpgradeHint();
	void CountLosses();
	bool HasTip() const; // another level would bring the player further
	void ShowTip();

	int idRes = 0;
	int level = 0;
	int tier = 0; // 99 when the level was played again

	Ref<Node> normalRoot;
	Ref<Node> hardRoot;
	Ref<Node> superHardRoot;
	Ref<Text> txtLevel;
	Ref<Text> txtHardLevel;
	Ref<Text> txtSuperHardLevel;
	Ref<Text> txtGoal;
	Ref<Image> imgTypeLevel;
	Ref<Node> iconBurn;
	Ref<Node> iconCusLeave;
	Ref<Node> iconTrash;
	Ref<Image> iconDoneBurn;
	Ref<Image> iconDoneCus;
	Ref<Image> iconDoneTrash;
	Ref<Image> iconDoneGoal;
	Ref<Sprite> iconDone;
	Ref<Sprite> iconError;
	Ref<GridLayout> gridLayoutGroup;
	Ref<Node> btnRootRect;
	Ref<Text> txtCoinEarn;
	Ref<Image> imgCoinReward;
	Ref<HeartAnimation> heartAnimation;
	Ref<Node> boosters; // the row of them
	Ref<UsingPrePlayBoost> boostNoBurn;
	Ref<UsingPrePlayBoost> boostDoubCoin;
	Ref<UsingPrePlayBoost> boostTime;
	Ref<UsingPrePlayBoost> boostCombo;
	Ref<UsingPrePlayBoost> boostHappyHand;
	Ref<Button> btnRetry;
	Ref<Button> btnCancel;
	Ref<Button> btnUpgrade;
	Ref<Button> btnInforBoost;
	Ref<Button> btnHelp;
	Ref<Node> upgradeRedDotMain;
	Ref<Node> upgradeRedDotIpad;
	Ref<Node> lightAnim;
	Ref<Node> bubbleNoteMain;
	Ref<Node> bubbleNoteIpad;
	Ref<Node> character;

	COMPONENT(UIGameLose, UIPopWindows, normalRoot, hardRoot, superHardRoot, txtLevel, txtHardLevel, txtSuperHardLevel, txtGoal, imgTypeLevel, iconBurn,
		iconCusLeave, iconTrash, iconDoneBurn, iconDoneCus, iconDoneTrash, iconDoneGoal, iconDone, iconError, gridLayoutGroup, btnRootRect, txtCoinEarn,
		imgCoinReward, heartAnimation, boosters, boostNoBurn, boostDoubCoin, boostTime, boostCombo, boostHappyHand, btnRetry,
		btnCancel, btnUpgrade, btnInforBoost, btnHelp, upgradeRedDotMain, upgradeRedDotIpad, lightAnim, bubbleNoteMain, bubbleNoteIpad, character)
};
