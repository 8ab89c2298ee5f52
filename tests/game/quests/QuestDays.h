#pragma once

#include "engine/storage/Files.h"
#include "engine/values/Clock.h"
#include "engine/values/Random.h"
#include "game/data/AssetBundleGamePlay.h"
#include "game/data/DataCurrency.h"
#include "game/data/DataRestaurant.h"
#include "game/data/GameConfigManager.h"
#include "tests/game/data/DataStores.h"

// A player of the real game, with its own tables, who has passed 17 levels of the diner. It is noon on the first of June.
class QuestDays : public DataStores {
protected:
	void SetUp() override {
		DataStores::SetUp();
		Files::SetData(folder / "data");
		SetTime(1, 12);
		Random::Seed(7);
		tables = Node::Create("GameConfigManager")->Add<GameConfigManager>();
		tables->Init();
		manager->GetDataRes(1)->SetUnlockState(1);
		manager->GetDataRes(1)->SetLevels(17);
	}

	static void SetTime(int day, int hour, int minute = 0, int second = 0) {
		Clock::SetManual(DateTime(2026, 6, day, hour, minute, second, TimeKind::Local));
	}
	static int GetGems() { return DataManager::GetDataCurrency()->GetGems(); }
	int GetCoins() { return manager->GetRestaurantCoins(1); }

	GameConfigManager* tables = nullptr;
};
