#include "game/results/LevelReport.h"

#include "game/analytics/GameAnalyticManager.h"
#include "game/data/BOOST_TYPE.h"
#include "game/data/DataManager.h"
#include "game/data/GameUtils.Restaurants.h"
#include "game/level/GameplayManager.h"
#include "game/level/GoalKind.h"
#include "game/level/data/GameplayDataRow.h"

using Gameplay::GameplayManager;

template <size_t N>
static void AddBoosters(AnalyticDatas& report, const std::pair<const char*, BOOST_TYPE> (&boosters)[N]) {
	for (auto [name, type] : boosters) {
		report[name] = GameAnalyticManager::GetBoostUsing(type);
	}
}

AnalyticDatas LevelReport::Make(const std::string& level, int restaurant, const Gameplay::GameplayDataRow* row) {
	Ref<GameplayManager> played = GameplayManager::Instance();
	AnalyticDatas report = {{"level", level}};
	AddBoosters(report, {{"flash_fry", BOOST_TYPE::FLASH_FRY}, {"double_coin", BOOST_TYPE::MONEY_MAKER}, {"teflon", BOOST_TYPE::TEFLON},
		{"happy_hour", BOOST_TYPE::HAPPY_HOUR}, {"lollipop", BOOST_TYPE::LOLLIPOP}, {"groceries", BOOST_TYPE::GROCERIES}});
	report["needmoretime_count"] = played->WarningPopupShowTimesIndex_NMT;
	report["needmorecus_count"] = played->WarningPopupShowTimesIndex_NMC;
	report["needmore_secondchance"] = played->WarningPopupShowTimesIndex_NSC;
	report["point"] = row ? GoalKind::Find(row->isFinish).count() : 0;
	report["target_type"] = row ? row->isFinish : 0;
	report["target_value"] = row ? row->winScore : 0;
	report["rest_coin"] = DataManager::Instance()->GetRestaurantCoins(restaurant);
	return report;
}

void LevelReport::AddNewBoosters(AnalyticDatas& report) {
	AddBoosters(report, {{"combo", BOOST_TYPE::COMBO}, {"happy_hand", BOOST_TYPE::HAPPY_HAND}});
}

void LevelReport::AddCoins(AnalyticDatas& report) {
	report["coin_by_food"] = GameplayManager::Coin - GameplayManager::CoinByCombo - GameplayManager::CoinByTips;
	report["coin_by_combo"] = GameplayManager::CoinByCombo;
	report["coin_by_tip"] = GameplayManager::CoinByTips;
}

void LevelReport::AddUpgrades(AnalyticDatas& report, int restaurant) {
	report["upgrade_made"] = GameUtils::UpgradeMadeCount(restaurant);
	report["upgrade_able"] = GameUtils::GetUpgradeableCount(restaurant);
}

void LevelReport::AddCause(AnalyticDatas& report) {
	report["lose_by"] = std::string(NameOf(GameplayManager::PreviousGameplayState));
}
