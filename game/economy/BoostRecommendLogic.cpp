#include "game/economy/BoostRecommendLogic.h"

#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"
#include "game/economy/TableRecommendBoost.h"

#include <algorithm>

bool BoostRecommendLogic::NeedShowHandAnim(int resId) {
	const TableGlobal& settings = GameConfigManager::GetGlobal();
	return countLevelLose >= settings.recommend_boost_lose_count &&
		DataManager::Instance()->GetRestaurantLevels(resId) >= settings.recommend_boost_hand_min_level - 1;
}

void BoostRecommendLogic::RecommendFirst(int isFinish, const std::function<bool(BOOST_TYPE type)>& recommend) {
	auto table = GameConfigManager::Get<TableRecommendBoost>();
	if (!table) {
		return;
	}
	const auto& rows = table->config;
	auto row = std::ranges::find(rows, isFinish, &RecommendData::type);
	if (row != rows.end()) {
		std::ranges::any_of(row->recommend, [&](int type) { return recommend(BOOST_TYPE(type)); });
	}
}
