#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/drawing/Sprite.h"
#include "game/data/GameRewardItem.h"

class CanvasGroup;
class Image;
class RewardItem;
class Text;

// A day on the calendar of the daily bonus, with up to three rewards.
class DailyBonusItem : public Component {
public:
	void UpdateUI(int day, const std::vector<GameRewardItem>& rewards, bool isToday, bool isDone);
	// The day gets its stamp, and the rewards fly to the top bar, where the last one calls back. Each place on the calendar has a way
	// of its own.
	void PlayFlyAnim(const std::vector<GameRewardItem>& rewards, int place, Action<> onFinish);

private:
	Ref<Image> imgBg;
	Ref<Sprite> sprToday;
	Ref<Sprite> sprNormal;
	Ref<Sprite> sprDone;
	Ref<Text> txtDays; // on days to come
	Ref<Text> txtDaysToday;
	Ref<CanvasGroup> objReward;
	std::vector<Ref<RewardItem>> rewardSlots;
	float scaleOfSeveral = 0.8f; // when there is more than one
	Ref<Node> imgTick;
	Ref<Node> fxClaim; // plays by itself
	Ref<RewardItem> flyItemReward; // is copied

	COMPONENT(DailyBonusItem, Component, imgBg, sprToday, sprNormal, sprDone, txtDays, txtDaysToday, objReward, rewardSlots, scaleOfSeveral, imgTick,
		fxClaim, flyItemReward)
};
