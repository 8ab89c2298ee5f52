#pragma once

#include "engine/values/Vector.h"
#include "game/economy/GameRewardItem.h"
#include "game/ui/effects/EffectManager.h"

// Where rewards fly to.
namespace EffectManager {
	// The place of the top bar's coins, gems or, for everything else, boosters; 0,0 while there is no top bar.
	Vector3 GetFlyEndPos(REWARD_TYPE type);
	// Lets that counter jump.
	void ScaleFlyEnd(REWARD_TYPE type);
}
