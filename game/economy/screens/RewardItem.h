#pragma once

#include "engine/core/Component.h"
#include "game/economy/GameRewardItem.h"

class Image;
class Text;

// One reward in a row of them: its picture and how much of it.
class RewardItem : public Component {
public:
	REWARD_TYPE rewardType = REWARD_TYPE::COIN;
	Ref<Text> txtRewards;
	Ref<Image> imgIcon;

	COMPONENT(RewardItem, Component, rewardType, txtRewards, imgIcon)
};
