#include "game/data/BalanceReport.h"

#include "game/analytics/GameAnalyticManager.h"
#include "game/data/PlayedLevel.h"

void AddBalanceChange(AnalyticDatas& datas, int change, int before, int after) {
	datas["last_lvl"] = GameAnalyticManager::GetTrackLastLvlFormat();
	datas["current_lvl"] = GameAnalyticManager::GetCurrentLvlFormat();
	datas["level"] =
		GameAnalyticManager::GetLevelFormat(PlayedLevel::CurrentRestaurant, PlayedLevel::CurrentClass, PlayedLevel::CurrentLevel);
	datas["value_change"] = change;
	datas["value_before"] = before;
	datas["value_after"] = after;
	datas["step"] = GameAnalyticManager::GetListPopupParams();
}
