#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/PointerEvent.h"
#include "game/quests/DailyQuestManager.h"
#include "game/ui/popups/UIPopWindows.h"

class DailyQuestItem;
class DailyQuestProgress;
class Image;
namespace EventQM {
	class MsgRewardInfor;
}

// The window of the daily quests: a row for each, and above them the week's gifts on a bar that every claimed quest fills.
// What is claimed here belongs to the player at once; the window only shows it.
class DailyQuestController : public UIPopWindows, public TakesPress {
public:
	void OnShow() override;
	void OnPointerDown(const PointerEvent&) override { HidePreviewGift(); }

	// --- for its rows ---
	// The reward of a claimed quest has arrived. milestone: the gift that came with it; 0: none.
	void OnClaim(int milestone);
	// Puts another quest into the row. False, and nothing changes, when there is none.
	bool OnRefreshNewItem(DailyQuestItem* row, DailyQuestManager::Why why);
	void UpdateWatchAdsButtons();
	void ShowTouchBlock();
	void HideTouchBlock();

	// --- for its gifts ---
	void OnPreviewGift(const DailyQuestDifficulty& gift, Node* marker);
	void HidePreviewGift();

protected:
	void OnStart() override;
	void OnDisable() override;

private:
	void Init();
	void CheckEachSecond();
	void UpdateSegmentUi();
	void InitGiftProgressBar();
	void UpdateScoreProgressBar();
	void ShowGift(int milestone);

	bool isInit = false;
	bool haveProgressAnim = false; // the bar's next change is animated
	std::vector<Ref<DailyQuestItem>> listDailyQuestItems;
	Tween blocking;

	Ref<Node> touchBlock; // over everything, while something flies
	Ref<EventQM::MsgRewardInfor> msgRewardInfo;
	Ref<Node> dailyQuestRoot;
	Ref<DailyQuestItem> dailyQuestItem; // is copied for each quest
	Ref<Node> segmentProgress; // the bar
	Ref<Node> segmentTimer;    // in its place once all gifts are taken
	Ref<Text> txtSegmentTimer;
	Ref<Text> txtTimer;
	Ref<Node> clock;
	Ref<Node> scroll; // in the clock's place until the week begins
	Ref<Text> txtSegmentProgress;
	Ref<Image> imgProgressAmount;
	Ref<Node> startPosObj; // the bar's ends
	Ref<Node> endPosObj;
	std::vector<Ref<DailyQuestProgress>> dailyQuestProgress; // one for each row of diff_config

	COMPONENT(DailyQuestController, UIPopWindows, touchBlock, msgRewardInfo, dailyQuestRoot, dailyQuestItem, segmentProgress, segmentTimer,
		txtSegmentTimer, txtTimer, clock, scroll, txtSegmentProgress, imgProgressAmount, startPosObj, endPosObj, dailyQuestProgress)
};
