#pragma once

#include "game/ui/effects/EffectUtils.h"

class Node;
struct GameRewardItem;

// Rewards too small for a box. Where the template is missing, nothing happens and nobody is called, but for FlyToTopBar.
namespace EffectUtils {
	// One reward that flies from one object to another. The player gets it, unless isAddReward says no.
	void CreatOneItemCollect(Node* creatPositon, Node* endPositon, const GameRewardItem& itemReward, float timeMove, Action<> onShow = {},
		Action<> onHide = {}, bool isAddReward = true, bool activeText = false, bool canTouchOutSide = false);
	// A reward that the player has already flies to its counter in the top bar, which then counts it. Without a bar or the template,
	// nothing flies, and onArrived comes at once.
	void FlyToTopBar(Node* from, const GameRewardItem& reward, Action<> onArrived = {});
	// A box that needs no tap.
	void CreatGameRewardAutoCollect(float timeMove, Action<> onShow = {}, Action<> onHide = {});
}
