#pragma once

#include "engine/values/Format.h"
#include "game/data/APILevelSupport.h"
#include "game/level/ConfigsManager.h"
#include "game/level/GameplayDataManager.h"
#include "tests/game/data/DataStores.h"

#include <set>
#include <utility>

// Restaurants whose levels and keys a test makes up, in place of their files. Each level has three stages.
class KeyLevels : public DataStores {
protected:
	using Stages = std::set<std::pair<int, int>>; // levels with their stages

	// The rows of the map's table.
	static void Load(std::string_view text) { APIItemMapSupport::GetConfigureMap(*Json::Read<std::vector<ItemMapConfigure>>(text)); }
	// Without keys of its own, every first stage gives one.
	static void SetLevels(int restaurant, int count, const Stages& keys = {}) {
		DataFile file;
		for (int level = 1; level <= count; level++) {
			LevelData& stages = file.levels.emplace_back();
			for (int stage = 1; stage <= 3; stage++) {
				DataRow& row = stages.classes.emplace_back();
				row.gameplay.isFinish = 1;
				row.gameplay.isKey = (keys.empty() ? stage == 1 : keys.contains({level, stage})) ? 1 : 0;
			}
		}
		Gameplay::ConfigsManager::Instance()->SetRestConfig(restaurant, {});
		Gameplay::GameplayDataManager::Instance()->SetDataFile(restaurant, file);
	}

	void Win(int restaurant, int firstLevel, int lastLevel, int stage = 1) {
		for (int level = firstLevel; level <= lastLevel; level++) {
			manager->SetLevelStage(restaurant, level, stage);
		}
		manager->SetRestaurantLevels(restaurant, lastLevel);
	}
	// As the gate's chest does.
	static void OpenGate(int restaurant, int level) { APILevelSupport::SetKeyClaimGiftState(restaurant, level); }
};
