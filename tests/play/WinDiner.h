#pragma once

#include "game/data/APILevelSupport.h"
#include "game/data/DataManager.h"
#include "game/quests/DailyBonusManager.h"

// As if the player had won the diner's levels up to this one, with so many keys, and had taken what lies behind them. The key
// of level 7 lies on its second stage.
inline void WinDiner(int levels, int keys, int stageOfSeventh = 2) {
	DataManager* data = DataManager::Instance();
	for (int level = 1; level <= levels; level++) {
		data->SetLevelStage(1, level, level == 7 ? stageOfSeventh : 1);
	}
	data->SetRestaurantLevels(1, levels);
	data->SetRestaurantKeys(1, keys);
	for (int gate = 5; gate < levels; gate += 5) {
		APILevelSupport::SetKeyClaimGiftState(1, gate);
	}
	DailyBonusManager::SaveDailyBonusState();
}
