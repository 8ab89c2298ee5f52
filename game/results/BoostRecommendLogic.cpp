#include "game/results/BoostRecommendLogic.h"

#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"

bool BoostRecommendLogic::NeedShowHandAnim(int resId) {
	const TableGlobal& settings = *GameConfigManager::Instance()->tableGlobal;
	return countLevelLose >= settings.recommend_boost_lose_count &&
		DataManager::Instance()->GetRestaurantLevels(resId) >= settings.recommend_boost_hand_min_level - 1;
}
