#pragma once

#include "engine/core/Component.h"
#include "game/contests/WeeklyEventModels.h"
#include "game/data/GameRewardItem.h"

#include <vector>

class Image;
class RewardItem;
class Sprite;
class Text;

// What a range of ranks wins in the weekly event. The player's own range is lit.
class RewardEventItem : public Component {
public:
	// index: the range's place in APIEventManager::listEventReward.
	void InitUiData(int index);

private:
	void SetUpRanking();
	void SetReward(const std::vector<GameRewardItem>& rewards);
	void SetUpCup();
	void SetUpAllBoost(const std::vector<GameRewardItem>& rewards);
	void SetUpBgMe();

	ModelRewardEvent range;

	Ref<Text> txtRank;
	Ref<Node> objCup;
	Ref<Image> imgCup;
	std::vector<Ref<RewardItem>> rewardItem; // one for each kind of gift
	Ref<Node> objAllBoost; // in their place, for so many of every booster
	Ref<Text> txtAllBoost;
	Ref<Image> imgGemAll;
	Ref<Text> txtGemAll;
	Ref<Node> objHeartInfinity;
	Ref<Text> txtInfinityAll;
	Ref<Image> bgPanel;
	Ref<Sprite> sprNormal;
	Ref<Sprite> sprMe;

	COMPONENT(RewardEventItem, Component, txtRank, objCup, imgCup, rewardItem, objAllBoost, txtAllBoost, imgGemAll, txtGemAll, objHeartInfinity,
		txtInfinityAll, bgPanel, sprNormal, sprMe)
};
