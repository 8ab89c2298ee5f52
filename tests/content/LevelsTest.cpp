#include "engine/core/Scenes.h"
#include "engine/storage/Json.h"
#include "engine/values/Format.h"
#include "game/level/ConfigsManager.h"
#include "game/level/GameplayDataManager.h"
#include "game/level/GameplayManager.h"
#include "game/tools/TovixCheatManager.h"
#include "tests/support/Restaurants.h"

#include <gtest/gtest.h>

using namespace Gameplay;

// What a player could reach at best, in the unit of the goal. Nothing for coins, which depend on prices.
static std::optional<int> GetBest(const GameplayDataRow& row, const FoodOrders& orders) {
	if (row.IsModeTime() || row.IsMode(MODE_GAMEPLAY::COIN)) {
		return std::nullopt;
	}
	size_t dishes = 0;
	for (const FoodOrder& order : orders) {
		dishes += order.size();
	}
	return int(row.IsModeDish() ? dishes : orders.size());
}

TEST(LevelsTest, CustomersOrderEnoughForEveryGoal) {
	GameplayDataManager* levels = GameplayDataManager::Instance();
	Node::Create("UICheat")->Add<TovixCheatManager>(); // with it, wrong rows raise errors
	int stages = 0;
	for (const auto& [rest, packed] : FindPackedRestaurants()) {
		ConfigsManager::Instance()->SetRestConfig(rest, Json::Read<GameplayConfig>(Files::ReadText(packed.folder + "/GameplayConfigs.json")).value());
		levels->SetDataFile(rest, Json::Read<DataFile>(Files::ReadText(packed.folder + "/DataFile.json")).value());
		GameplayManager::CurrentRestaurant = rest;
		for (int level = 1; levels->GetGameplayData(rest, level, 1); level++) {
			for (int stage = 1; levels->GetGameplayData(rest, level, stage); stage++, stages++) {
				SCOPED_TRACE(Format("restaurant {0}, level {1}, stage {2}", rest, level, stage));
				GameplayManager::CurrentLevel = level;
				GameplayManager::CurrentClass = stage;
				try {
					levels->OnSetupLevel();
					const GameplayDataRow& row = *levels->GetCurrentGameplayDataRow();
					FoodOrders orders = levels->GenerateOrders();
					EXPECT_FALSE(orders.empty());
					EXPECT_GT(row.winScore, 0);
					EXPECT_GT(row.timeCusWait * row.timeBar, 0);
					EXPECT_TRUE(row.timeInit > 0 || row.timeInitMin > 0) << "nobody comes";
					EXPECT_GE(GetBest(row, orders).value_or(row.winScore), row.winScore);
				} catch (const std::exception& error) {
					ADD_FAILURE() << error.what();
				}
			}
		}
	}
	EXPECT_GT(stages, 0);
}
