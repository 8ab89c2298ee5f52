#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "game/economy/GameRewardItem.h"

class Node;

// A single reward that pops up and flies to where it belongs.
class OneItemReward : public Component {
public:
	Ref<Node> objMove; // what flies

	// isAddReward: the player gets it when it arrives. canTouchOutSide: a tap anywhere finishes at once.
	void SetupToFly(const GameRewardItem& rewardItem, Node* endPoint, float timeDuration, Action<> onShow, Action<> onHide,
		bool isAddReward, bool activeText, bool canTouchOutSide);
	// A won level's coins fly to the top bar's.
	void FlyGameWin(Action<> onComplete);

	COMPONENT(OneItemReward, Component, objMove)
};
