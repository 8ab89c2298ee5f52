#pragma once

#include "engine/values/Vector.h"
#include "game/data/GameRewardItem.h"
#include "game/ui/effects/EffectManager.h"

class Node;

// Where rewards fly to.
namespace EffectManager {
	// The top bar's coins, gems or, for everything else, boosters. Null while there is no top bar.
	Node* GetFlyEnd(REWARD_TYPE type);
	// Their place; 0,0 while there is no top bar.
	Vector3 GetFlyEndPos(REWARD_TYPE type);
	// Lets that counter jump.
	void ScaleFlyEnd(REWARD_TYPE type);
}
