#include "game/data/BalanceReport.h"

#include "game/analytics/GameAnalyticManager.h"
#include "game/level/GameplayManager.h"

void AddBalanceChange(AnalyticDatas& datas, int change, int before, int after) {
	using Gameplay::GameplayManager;
	datas["last_lvl"] = GameAnalyticManager::GetTrackLastLvlFormat();
	datas["current_lvl"] = GameAnalyticManager::GetCurrentLvlFormat();
	datas["level"] =
		GameAnalyticManager::GetLevelFormat(GameplayManager::CurrentRestaurant, GameplayManager::CurrentClass, GameplayManager::CurrentLevel);
	datas["value_change"] = change;
	datas["value_before"] = before;
	datas["value_after"] = after;
	datas["step"] = GameAnalyticManager::GetListPopupParams();
}
