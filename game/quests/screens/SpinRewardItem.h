#pragma once

#include "game/economy/screens/RewardItem.h"

// A slot of the prize wheel.
class SpinRewardItem : public RewardItem {
public:
	void SetData(const GameRewardItem& item);
	// Several prizes at once.
	void SetDataJackPot();

private:
	void SetJackPot(bool isJackPot);

	Ref<Node> jackPot;
	COMPONENT(SpinRewardItem, RewardItem, jackPot)
};
