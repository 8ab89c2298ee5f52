#include "game/contests/APIManager.h"
#include "game/contests/EventCountType.h"
#include "game/data/TableGlobal.h"
#include "game/level/APIManager.h"
#include "game/level/ConfigsManager.h"
#include "game/level/GameplayManager.h"
#include "game/level/customers/CustomersManager.h"
#include "game/level/kitchen/RestaurantUpgradeManager.h"

// What a competition would lose with the level being played, for the popups that ask before the player gives it up. What a won level adds
// stands in ScoreDetail.

namespace Gameplay {
	int GameplayManager::GetCurrentScoreEvent(EventQM::EventCountType typeEventCT) const {
		using EventQM::EventCountType;
		switch (typeEventCT) {
			case EventCountType::Like: return LikeNumber; // a won level counts by patience instead: see ScoreDetail
			case EventCountType::Dish: return CountServeDishes();
			case EventCountType::Coin: return Coin;
			case EventCountType::ComboMax: return ComboMaxNumber;
			case EventCountType::Customer: return ServedCusNumber;
			case EventCountType::Drink: return CountServeDrink();
			case EventCountType::Tip: return CoinByTips;
			case EventCountType::Combo: return CoinByCombo;
			case EventCountType::Star:
			case EventCountType::LevelNoBurn:
			case EventCountType::LevelNoTrash:
			case EventCountType::LevelNoCusLeave: return 1;
		}
		return 0;
	}

	// What a won level has served is counted by AchievementManager::CountServeDishes, with another list of drinks for one restaurant.
	static int CountServed(bool isDrink) {
		if (!EventQM::APIManager::HasEventModel()) {
			return 0;
		}
		const auto& drinks = ConfigsManager::Global().listDrink;
		int count = 0;
		for (const auto& [name, info] : RestaurantUpgradeManager::Instance()->GetCurrentServedInfos()) {
			bool isListed = std::find(drinks.begin(), drinks.end(), name) != drinks.end();
			count += isListed == isDrink ? info.servedCount : 0;
		}
		return count;
	}

	int GameplayManager::CountServeDishes() const {
		return CountServed(false);
	}

	int GameplayManager::CountServeDrink() const {
		return CountServed(true);
	}
}
