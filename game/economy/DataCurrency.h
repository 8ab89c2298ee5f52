#pragma once

#include "game/analytics/AnalyticDatas.h"
#include "game/data/DataManagerBase.h"
#include "game/economy/BOOST_TYPE.h"
#include "game/economy/CURRENCY_CHANGE_TYPE.h"

// The player's wallet: gems, hearts, boosters and a few totals. Coins belong to the restaurants. Nothing here asks
// whether the player can pay: callers look first. No count falls below 0.
// Analytics values, when there are any, are completed and sent.
class DataCurrency : public DataManagerBase {
public:
	std::string GetStorageKeyPrefix() const override { return "cr"; }

	int GetGems() { return GetInt("pg"); }
	// These tell DataManagerEvent, unless updateImmediately is false because an animation will do it later.
	void SetGem(int gem, const AnalyticDatas& analyticDatas = {});
	void AddGem(int gem, const AnalyticDatas& analyticDatas = {}, bool updateImmediately = true);
	void CostGem(int gem, const AnalyticDatas& analyticDatas = {}, bool updateImmediately = true);

	int GetHeart() { return GetInt("ht", 5); }
	void SetHeart(int numheart);
	void AddHeart(int numheart = 1) { SetHeart(GetHeart() + numheart); }

	int GetBooster(BOOST_TYPE type);
	void SetBooster(BOOST_TYPE type, int count = 1, const AnalyticDatas& analyticDatas = {}, bool updateImmediately = true);
	void AddBooster(BOOST_TYPE type, int delta, const AnalyticDatas& analyticDatas = {}, bool updateImmediately = true,
		CURRENCY_CHANGE_TYPE currencyChangeType = CURRENCY_CHANGE_TYPE::EARNED);
	void MinusBooster(BOOST_TYPE type, int delta = 1, const AnalyticDatas& analyticDatas = {}, bool updateImmediately = true);

	// Seconds for which the booster costs nothing; 0 or less when there are none.
	int GetBoosterUnlimit(BOOST_TYPE type);
	bool IsBoosterUnlimit(BOOST_TYPE type) { return GetBoosterUnlimit(type) > 0; }
	void AddBoosterUnlimit(BOOST_TYPE type, int seconds, const AnalyticDatas& analyticDatas = {},
		CURRENCY_CHANGE_TYPE currencyChangeType = CURRENCY_CHANGE_TYPE::EARNED);
	void SetBoosterUnlimit(BOOST_TYPE type, int seconds, const AnalyticDatas& analyticDatas = {});

	int GetTotalStars() { return GetInt("total_stars"); }
	void SetTotalStars(int stars) { SetInt("total_stars", stars); }
	float GetTotalMoneySpent() { return GetFloat("total_money_spent"); }
	void SetTotalMoneySpent(float money) { SetFloat("total_money_spent", money); }
	int GetBuyInAppCount() { return GetInt("total_buy_iap", 0); }
	void SetBuyInAppCount(int count) { SetInt("total_buy_iap", count); }
	int GetDisableInterstitialAds() { return GetInt("dis_inter", 0); }
	void SetDisableInterstitialAds(int isDisabled) { SetInt("dis_inter", isDisabled); }
	// The version of the app with which the account began; empty before the first login.
	std::string GetStartVersion() { return GetString("start_version"); }
};
