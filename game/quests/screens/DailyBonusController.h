#pragma once

#include "game/quests/TableDailyBonus.h"
#include "game/ui/popups/UIPopWindows.h"

class DailyBonusItem;
class DailyBonusMissOut;

// The daily bonus: six days on a calendar, and today's to be claimed, which is the only way to close the popup. A video doubles the
// day, and a pack adds something to each.
class DailyBonusController : public UIPopWindows {
public:
	static inline Ref<DailyBonusController> Instance; // while it is open

	void OnShow() override;
	void OnClickBtnClaim();
	void OnClickBtnClose() override;
	void OnClickBtnOutSide() override {}

protected:
	void OnCreate() override;
	void OnStart() override;
	void FinishShowing() override;

private:
	void Init();
	void ShowDays();
	void StartOver();
	void KeepProgress();
	void CheckTutorial();

	// The table's row for a day; null when there is none.
	static const DailyBonusData* FindRow(const TableDailyBonus& table, int day);
	static std::vector<GameRewardItem> GetRewards(const DailyBonusData& row);
	void OnClaim(bool claimX2);
	void OnRewardsArrived();
	void OnClickBtnClaimX2();
	void OnVideoFinished(bool isWatched);
	void SetCanClaim(bool canClaim);

	void UpdatePrice();
	void OnClickBtnBuyIAP();

	int dayReward = 1; // the day that is due; counts on beyond the calendar's six
	bool isInited = false;
	bool isClaimed = false;
	bool flagShowTut = false; // the lesson may come once the popup has appeared
	Tween unlocking;

	std::vector<Ref<DailyBonusItem>> listDailyItem;
	Ref<DailyBonusMissOut> dailyBonusMissOut;
	Ref<Button> btnClaim;
	Ref<Button> btnClaimX2;
	Ref<Node> txtTomorrow; // in place of the buttons, once it was claimed
	Ref<Button> btnBuyIAP;
	Ref<Node> uiPack1; // offers more gems for each day
	Ref<Node> uiPack2; // offers a pack of gems, while the player has the first one
	Ref<Text> txtTotalGem1;
	Ref<Text> txtContentIAP1;
	Ref<Text> txtContentIAP2;
	Ref<Text> txtTotalGem2;
	Ref<Text> txtDayCoutIap;
	Ref<Text> txtSalse;

	COMPONENT(DailyBonusController, UIPopWindows, listDailyItem, dailyBonusMissOut, btnClaim, btnClaimX2, txtTomorrow, btnBuyIAP, uiPack1, uiPack2, txtTotalGem1,
		txtContentIAP1, txtContentIAP2, txtTotalGem2, txtDayCoutIap, txtSalse)
};
