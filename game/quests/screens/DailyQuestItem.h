#pragma once

#include "engine/core/Component.h"
#include "engine/motion/Tween.h"
#include "game/quests/TableDailyQuest.h"
#include "game/ui/input/DoubleTap.h"

class Button;
class DailyQuestController;
class Image;
class Text;
struct DailyQuestModel;

// A quest in the window of the daily quests: how far it is and what it pays. It can be claimed, led to, or changed for gems or a video.
class DailyQuestItem : public Component {
public:
	void Init(const DailyQuestData& quest, DailyQuestController* popup);
	const DailyQuestData& GetData() const { return data; }
	// Called each second. A quest that has expired gives way to another one.
	void UpdateTimer();
	void UpdateWatchAdsButton();

	void OnClickBtnClaim();
	void OnClickBtnAction();
	void OnClickBtnRefresh();
	void OnClickBtnWatchAd();

protected:
	void OnStart() override;

private:
	DailyQuestModel GetModel() const;
	void ShowReward();
	void ShowProgress(const DailyQuestModel& model);
	void ShowScore(int score);
	void ShowButtons(const DailyQuestModel& model);
	void HideAllButtons();
	void OnUpdateScoreEvent(int id);
	void OnRewardArrived(int milestone);
	void OnVideoFinished(bool isWatched);
	void Report(const char* event, const DailyQuestData& quest, int score) const;

	DailyQuestData data;
	Ref<DailyQuestController> parent;
	std::optional<DailyQuestData> next; // shown when the reward has arrived
	bool isClaiming = false;
	DoubleTap purchase; // of another quest
	Tween fillTween;

	Ref<Text> txtTitle;
	Ref<Image> imgReward;
	Ref<Text> txtReward;
	Ref<Image> imgProgress;
	Ref<Text> txtProgress;
	Ref<Node> timerRoot;
	Ref<Text> txtTimer;
	Ref<Button> btnClaim;
	Ref<Button> btnAction;
	Ref<Button> btnRefresh; // for gems
	Ref<Text> txtPrice;
	Ref<Button> btnWatchAd; // the same for a video
	Ref<Node> iconDone;     // the quest was claimed; it stays on the day's last one
	Ref<Node> fxClaim;      // plays by itself

	COMPONENT(DailyQuestItem, Component, txtTitle, imgReward, txtReward, imgProgress, txtProgress, timerRoot, txtTimer, btnClaim, btnAction, btnRefresh,
		txtPrice, btnWatchAd, iconDone, fxClaim)
};
