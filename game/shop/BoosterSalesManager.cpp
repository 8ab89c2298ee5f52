#include "game/shop/BoosterSalesManager.h"

#include "engine/values/Clock.h"
#include "engine/values/Random.h"
#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/TableBooster.h"
#include "game/data/TableStoreCommon.h"
#include "game/shop/OfferTimes.h"

static constexpr const char* BOOSTER = "booster_sales_id";
static constexpr const char* SALES_END = "booster_sales_time";
static constexpr int NO_BOOSTER = -1;

bool BoosterSalesManager::IsAvailable() {
	return IsPassTimes() && !GetBoostersAvailable().empty();
}

static int GetDuration() {
	auto settings = GameConfigManager::Get<TableStoreCommon>();
	return settings ? settings->rotationalTime : 0;
}

bool BoosterSalesManager::IsPassTimes() {
	return OfferTimes::Get(DataManager::GetShop(), SALES_END, GetDuration()).value_or(DateTime()) <= Clock::Now();
}

std::vector<BOOST_TYPE> BoosterSalesManager::GetBoostersAvailable() {
	std::vector<BOOST_TYPE> boosters;
	if (auto table = GameConfigManager::Get<TableBooster>()) {
		for (const BoosterItemCfg& row : table->datas) {
			if (row.is_comming_soon != 1 && GameUtils::IsBoostUnlocked(BOOST_TYPE(row.type))) {
				boosters.push_back(BOOST_TYPE(row.type));
			}
		}
	}
	return boosters;
}

int BoosterSalesManager::FindRandomBoosters() {
	std::vector<BOOST_TYPE> boosters = GetBoostersAvailable();
	if (boosters.size() > 1) {
		std::erase(boosters, BOOST_TYPE(GetSaleBooster()));
	}
	return boosters.empty() ? NO_BOOSTER : int(boosters[Random::Range(0, int(boosters.size()))]);
}

int BoosterSalesManager::GetSaleBooster() {
	return DataManager::GetShop().GetInt(BOOSTER, NO_BOOSTER);
}

void BoosterSalesManager::SetSalseBooster(int boosterId) {
	DataManager::GetShop().SetInt(BOOSTER, boosterId);
}

void BoosterSalesManager::SaveTime() {
	OfferTimes::Set(DataManager::GetShop(), SALES_END, GetDuration());
}
