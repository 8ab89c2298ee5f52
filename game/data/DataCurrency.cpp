#include "game/data/DataCurrency.h"

#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/analytics/FirebaseController.h"
#include "game/analytics/GameAnalyticManager.h"
#include "game/data/BOOST_TYPE.h"
#include "game/data/BalanceReport.h"
#include "game/data/Booster.h"
#include "game/data/DataManager.h"
#include "game/data/DataManagerEvent.h"
#include "game/data/Deeds.h"
#include "game/data/PlayedLevel.h"
#include "game/foundation/DateTimeUtils.h"
#include "game/foundation/EventManager.h"
#include "game/foundation/TimeUtils.h"
#include "game/tour/WorldTourManager.h"

#include <algorithm>

REGISTER_STORE(DataCurrency, Progress)

DataCurrency* DataManager::GetDataCurrency() {
	return Get<DataCurrency>();
}

namespace {
	std::string UnlimitedKey(BOOST_TYPE type) {
		const Booster* booster = Booster::Find(type);
		return booster ? booster->freeUntil : "";
	}

	std::string NameOfBooster(BOOST_TYPE type) {
		return Booster::Find(type) ? std::string(NamesOf(type)[int(type)]) : ToText(int(type));
	}

	// Adds 1 to a counter that analytics events tell of. Returns the new number.
	int CountUp(const std::string& counter, BOOST_TYPE type) {
		DataManagerBase& common = DataManager::GetCommon();
		std::string key = counter + Strings::ToLower(NameOfBooster(type));
		int count = common.GetInt(key) + 1;
		common.SetInt(key, count);
		return count;
	}
}

// --- gems ---

void DataCurrency::SetGem(int gem, const AnalyticDatas& analyticDatas) {
	int before = GetGems();
	StoreGems(gem);
	DataManagerEvent::RaiseCurrencyEvents(DATA_CURRENCY::GEMS, gem);
	TrackGems("WhiskForceset", before, gem - before, analyticDatas);
}

void DataCurrency::AddGem(int gem, const AnalyticDatas& analyticDatas, bool updateImmediately) {
	int before = GetGems();
	StoreGems(before + gem);
	if (updateImmediately) {
		DataManagerEvent::RaiseCurrencyEvents(DATA_CURRENCY::GEMS, gem);
	}
	if (gem != 0) {
		TrackGems("WhiskChange", before, gem, analyticDatas);
	}
}

void DataCurrency::CostGem(int gem, const AnalyticDatas& analyticDatas, bool updateImmediately) {
	int before = GetGems();
	StoreGems(before - gem);
	if (updateImmediately) {
		DataManagerEvent::RaiseCurrencyEvents(DATA_CURRENCY::GEMS, gem);
	}
	if (gem != 0 && !analyticDatas.empty()) {
		Deeds::SpentGems(gem);
		TrackGems("WhiskChange", before, -gem, analyticDatas);
	}
}

void DataCurrency::StoreGems(int gems) {
	SetInt("pg", std::max(gems, 0));
	if (gems >= 0) {
		FirebaseController::SetUserProperty("Gem", ToText(gems));
	}
}

void DataCurrency::TrackGems(const char* event, int before, int change, AnalyticDatas analyticDatas) {
	if (!analyticDatas.empty()) {
		AddBalanceChange(analyticDatas, change, before, GetGems());
		GameAnalyticManager::TrackEvent(event, analyticDatas);
	}
}

// --- boosters ---

int DataCurrency::GetBooster(BOOST_TYPE type) {
	const Booster* booster = Booster::Find(type);
	return booster ? GetInt(booster->stock, booster->start) : 0;
}

void DataCurrency::StoreBooster(BOOST_TYPE type, int count) {
	if (const Booster* booster = Booster::Find(type)) {
		SetInt(booster->stock, std::max(count, 0));
	}
}

void DataCurrency::SetBooster(BOOST_TYPE type, int count, const AnalyticDatas& analyticDatas, bool updateImmediately) {
	int before = GetBooster(type);
	StoreBooster(type, count);
	if (updateImmediately) {
		DataManagerEvent::RaiseCurrencyEvents(DATA_CURRENCY::GEMS, 1);
	}
	if (analyticDatas.empty()) {
		return;
	}
	AnalyticDatas datas = analyticDatas;
	AddBalanceChange(datas, count - before, before, GetBooster(type));
	datas["boost_type"] = NameOfBooster(type);
	datas["change_type"] = "SPENT";
	GameAnalyticManager::TrackEvent("BoostForceset", datas);
	GameAnalyticManager::SetBoostProperty();
}

void DataCurrency::AddBooster(BOOST_TYPE type, int delta, const AnalyticDatas& analyticDatas, CURRENCY_CHANGE_TYPE currencyChangeType) {
	int before = GetBooster(type);
	StoreBooster(type, before + delta);
	if (analyticDatas.empty()) {
		return;
	}
	AnalyticDatas datas = analyticDatas;
	AddBalanceChange(datas, delta, before, GetBooster(type));
	datas["boost_type"] = NameOfBooster(type);
	if (currencyChangeType == CURRENCY_CHANGE_TYPE::EARNED) {
		datas["total_earn"] = CountUp("boost_earn_", type) - 1; // without this one
		GameAnalyticManager::TrackEvent("BoostEarn", datas);
	} else {
		Deeds::BoughtBooster(type);
		GameAnalyticManager::TrackEvent("BoostPurchase", datas);
	}
	GameAnalyticManager::SetBoostProperty();
}

void DataCurrency::MinusBooster(BOOST_TYPE type, int delta, const AnalyticDatas& analyticDatas) {
	StoreBooster(type, GetBooster(type) - delta);
	Deeds::TookBooster(type);
	if (analyticDatas.empty()) {
		return;
	}
	AnalyticDatas datas = analyticDatas;
	int after = GetBooster(type);
	AddBalanceChange(datas, -delta, after + delta, after);
	datas[WorldTourManager::worldtour_lvl] = WorldTourManager::GetLevelTrackingFormat();
	datas["boost_type"] = NameOfBooster(type);
	datas["change_type"] = "SPENT";
	datas["total_spent"] = CountUp("boost_spent_", type);
	datas["use_in_gp_mode"] = PlayedLevel::IsEndless ? 1 : 0;
	datas["use_in_location"] = GameAnalyticManager::useBoostInLocation;
	CURRENCY_CHANGE_LOCATION location = GameAnalyticManager::boostChangeLocation;
	datas["location"] = NamesOf(location)[int(location)];
	GameAnalyticManager::TrackEventNew("BoostSpent", datas);
	Deeds::UsedBooster(type);
	GameAnalyticManager::SetBoostProperty();
}

// --- boosters that cost nothing for a while ---

int DataCurrency::GetBoosterUnlimit(BOOST_TYPE type) {
	DateTime end;
	if (!DateTimeUtils::TryParseExactFormat(GetString(UnlimitedKey(type)), end)) {
		return 0;
	}
	return DateTimeUtils::CountSeconds(TimeUtils::GetTimeAnticheatV3(), end);
}

void DataCurrency::AddBoosterUnlimit(BOOST_TYPE type, int seconds, const AnalyticDatas& analyticDatas, CURRENCY_CHANGE_TYPE currencyChangeType) {
	DateTime start = TimeUtils::GetTimeAnticheatV3();
	DateTime end;
	if (DateTimeUtils::TryParseExactFormat(GetString(UnlimitedKey(type)), end) && end > start) {
		start = end;
	}
	bool isEarned = currencyChangeType == CURRENCY_CHANGE_TYPE::EARNED;
	StoreUnlimit(type, start, seconds, isEarned ? "BoostInfiniteEarn" : "BoostInfinitePurchase", analyticDatas);
}

void DataCurrency::SetBoosterUnlimit(BOOST_TYPE type, int seconds, const AnalyticDatas& analyticDatas) {
	StoreUnlimit(type, TimeUtils::GetTimeAnticheatV3(), seconds, "BoostInfiniteForceSet", analyticDatas);
}

void DataCurrency::StoreUnlimit(BOOST_TYPE type, DateTime start, int seconds, const char* event, AnalyticDatas analyticDatas) {
	std::string key = UnlimitedKey(type);
	if (key.empty()) {
		return;
	}
	int before = GetBoosterUnlimit(type);
	SetString(key, DateTimeUtils::ToStringFormatExact(start + TimeSpan::FromSeconds(seconds)));
	EventManager::RaiseOnBoosterUnlimitChange();
	AddBalanceChange(analyticDatas, seconds, before, GetBoosterUnlimit(type));
	analyticDatas["boost_type"] = NameOfBooster(type);
	GameAnalyticManager::TrackEvent(event, analyticDatas);
}

// --- hearts and totals ---

void DataCurrency::SetHeart(int numheart) {
	SetInt("ht", std::max(numheart, 0));
}

void DataCurrency::SetTotalStars(int stars) {
	SetInt("total_stars", stars);
	FirebaseController::SetUserProperty("TOTAL_STAR", ToText(stars));
}

void DataCurrency::SetTotalMoneySpent(float money) {
	SetFloat("total_money_spent", money);
	FirebaseController::SetUserProperty("TOTAL_MONEY_SPENT", ToText(money));
}

void DataCurrency::SetBuyInAppCount(int count) {
	SetInt("total_buy_iap", count);
	FirebaseController::SetUserProperty("COUNT_IAP", ToText(count));
}

void DataCurrency::SetWatchAdsCount(int count) {
	SetInt("total_watch_ads", count);
	FirebaseController::SetUserProperty("COUNT_ADS", ToText(count));
}

// --- nothing calls these yet ---

int DataCurrency::GetNewestRestId() {
	return StoreMirror("n_restid", DataManager::Instance()->GetNewestResId());
}

int DataCurrency::GetNewestLevel() {
	return StoreMirror("n_lvl", DataManager::Instance()->GetRestaurantLevels(DataManager::Instance()->GetNewestResId()));
}

int DataCurrency::StoreMirror(const std::string& key, int value) {
	if (GetInt(key) != value) {
		SetInt(key, value);
	}
	return value;
}
