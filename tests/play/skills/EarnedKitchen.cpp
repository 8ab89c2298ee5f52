#include "tests/play/skills/EarnedKitchen.h"

#include "game/data/DataManager.h"
#include "game/data/DataRestaurant.h"
#include "game/data/DataUpgrade.h"
#include "game/data/TableUpgrade.h"
#include "game/level/APIManager.h"
#include "game/level/kitchen/RestaurantUpgradeManager.h"

#include <algorithm>
#include <iterator>
#include <map>
#include <vector>

namespace {
	struct Purse {
		int passed; // levels
		int coins;  // earned by then
	};

	// Measured; between them it rises evenly.
	const std::vector<Purse> DINER = {{1, 280}, {4, 960}, {7, 2600}, {10, 4100}, {15, 8200}, {20, 12500}};
	const std::vector<Purse> ELSEWHERE = {{1, 700}, {4, 2600}, {7, 4600}, {10, 6700}, {15, 12200}, {20, 19500}, {30, 31000}};

	int CountCoins(const std::vector<Purse>& purses, int passed) {
		auto next = std::ranges::lower_bound(purses, passed, {}, &Purse::passed);
		if (next == purses.begin() || next == purses.end()) {
			return next == purses.end() ? purses.back().coins : next->coins;
		}
		const Purse& last = *std::prev(next);
		return last.coins + (next->coins - last.coins) * (passed - last.passed) / (next->passed - last.passed);
	}

	// By the upgrades' ids. At first nobody has any. For second stages everything is upgraded at least once, for third ones the
	// cheaper half twice.
	std::map<int, int> GetUpgrades(const Stage& stage, const std::vector<UpgradeData>& rows) {
		std::map<int, int> levels;
		if (stage.level == 0 && stage.stage == 3) { // later on, everything
			for (const UpgradeData& row : rows) {
				levels[row.id] = std::max(levels[row.id], row.level);
			}
			return levels;
		}
		const bool isDiner = stage.restaurant == 1;
		if (stage.level < (isDiner ? 4 : 2)) {
			return levels;
		}
		std::vector<const UpgradeData*> offers;
		for (const UpgradeData& row : rows) {
			if (!row.hide && row.level > 1 && row.unlockAt < stage.level) {
				offers.push_back(&row);
			}
		}
		std::ranges::stable_sort(offers, [](auto a, auto b) { return std::pair(a->level, a->costCoin) < std::pair(b->level, b->costCoin); });
		int coins = CountCoins(isDiner ? DINER : ELSEWHERE, stage.level - 1);
		size_t seconds = std::ranges::count(offers, 2, &UpgradeData::level);
		size_t bought = stage.stage == 1 ? 0 : stage.stage == 2 ? seconds : seconds + seconds / 2;
		for (size_t i = 0; i < offers.size() && (i < bought || offers[i]->costCoin <= coins); i++) {
			coins -= offers[i]->costCoin;
			levels[offers[i]->id] = offers[i]->level;
		}
		return levels;
	}
}

void EarnedKitchen::Furnish(const Stage& stage) {
	Gameplay::APIManager::SetFinishedTutorial(TutorialEvent::None, stage.restaurant, stage.level, stage.stage, false);
	const std::vector<UpgradeData>& rows = TableUpgrade::GetRows(stage.restaurant);
	for (auto [id, level] : GetUpgrades(stage, rows)) {
		DataManager::Instance()->GetDataRes(stage.restaurant)->dataUpgrade->SaveUpgradeData({id, level, 1});
		auto row = std::ranges::find(rows, id, &UpgradeData::id);
		Gameplay::RestaurantUpgradeManager::Instance()->UpgradeItem(stage.restaurant, row->configName); // its kitchen may stand already
	}
}
