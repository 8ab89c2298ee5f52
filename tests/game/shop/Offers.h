#pragma once

#include "engine/values/Clock.h"
#include "game/data/DataRestaurant.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"
#include "game/level/GameplayManager.h"
#include "tests/game/data/DataStores.h"

// A player at noon, whose restaurants are 1, 2 and 5. Only the first one is open, and no table has anything in it.
class Offers : public DataStores {
protected:
	void SetUp() override {
		DataStores::SetUp();
		Clock::SetManual(DateTime(2026, 5, 1, 12, 0, 0, TimeKind::Local));
		manager->GetDataRes(1)->SetUnlockState(1);
		configs = Node::Create("GameConfigManager")->Add<GameConfigManager>();
		configs->tableGlobal = settings = std::make_shared<TableGlobal>();
	}

	template <class Table>
	void Use(const std::string& json) {
		configs->Set(Table::Parse({json, "test"}));
	}
	void Open(int restaurant, int levels = 0) {
		manager->GetDataRes(restaurant)->SetUnlockState(1);
		manager->GetDataRes(restaurant)->SetLevels(levels);
		for (int level = 1; level <= levels; level++) {
			manager->SetLevelStage(restaurant, level, 1);
		}
	}
	static void WaitHours(double hours) { Clock::Advance(hours * 3600); }
	// Whether a step of the map's chain opens its popup. Else the chain goes on.
	static bool Opens(Action<> (*step)(Action<>)) {
		bool goesOn = false;
		step([&goesOn] { goesOn = true; })();
		return !goesOn;
	}

	GameConfigManager* configs = nullptr;
	std::shared_ptr<TableGlobal> settings;
};
