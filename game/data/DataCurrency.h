#pragma once

#include "engine/values/DateTime.h"
#include "game/data/AnalyticDatas.h"
#include "game/data/CURRENCY_CHANGE_TYPE.h"
#include "game/data/DataManagerBase.h"

enum class BOOST_TYPE : int;

// The player's wallet: gems, hearts, boosters and a few totals. Coins belong to the restaurants. Nothing here asks whether the
// player can pay: callers look first. No count falls below 0.
// Analytics values, when there are any, are completed and sent. Daily quests count only what comes with some: gems that were
// spent, boosters that were bought or used.
class DataCurrency : public DataManagerBase {
public:
	std::string GetStorageKeyPrefix() const override { return "cr"; }

	int GetGems() { return GetInt("pg"); }
	// These tell DataManagerEvent, unless updateImmediately is false because an animation will do it later.
	void SetGem(int gem, const AnalyticDatas& analyticDatas = {});
	void AddGem(int gem, const AnalyticDatas& analyticDatas = {}, bool updateImmediately = true);
	void CostGem(int gem, const AnalyticDatas& analyticDatas = {}, bool updateImmediately = true);

	// HeartController knows how many there may be.
	int GetHeart() { return GetInt("ht", 5); }
	void SetHeart(int numheart);
	void AddHeart(int numheart = 1) { SetHeart(GetHeart() + numheart); }

	// A new player has Booster::start of each kind. Only SetBooster tells DataManagerEvent.
	int GetBooster(BOOST_TYPE type);
	void SetBooster(BOOST_TYPE type, int count = 1, const AnalyticDatas& analyticDatas = {}, bool updateImmediately = true);
	void AddBooster(BOOST_TYPE type, int delta, const AnalyticDatas& analyticDatas = {},
		CURRENCY_CHANGE_TYPE currencyChangeType = CURRENCY_CHANGE_TYPE::EARNED);
	void MinusBooster(BOOST_TYPE type, int delta = 1, const AnalyticDatas& analyticDatas = {});

	// Seconds for which the booster costs nothing; 0 or less when there are none. MONEY_MAKER, TEFLON, FLASH_FRY, COMBO
	// and HAPPY_HAND can have them.
	int GetBoosterUnlimit(BOOST_TYPE type);
	bool IsBoosterUnlimit(BOOST_TYPE type) { return GetBoosterUnlimit(type) > 0; }
	// The first adds seconds to those that are left, the second replaces them. Both are reported even without analytics values.
	void AddBoosterUnlimit(BOOST_TYPE type, int seconds, const AnalyticDatas& analyticDatas = {},
		CURRENCY_CHANGE_TYPE currencyChangeType = CURRENCY_CHANGE_TYPE::EARNED);
	void SetBoosterUnlimit(BOOST_TYPE type, int seconds, const AnalyticDatas& analyticDatas = {});

	// Totals over the player's whole life in the game.
	int GetTotalStars() { return GetInt("total_stars"); }
	void SetTotalStars(int stars);
	float GetTotalMoneySpent() { return GetFloat("total_money_spent"); }
	void SetTotalMoneySpent(float money);
	int GetBuyInAppCount() { return GetInt("total_buy_iap", 0); }
	void SetBuyInAppCount(int count);
	int GetWatchAdsCount() { return GetInt("total_watch_ads", 0); }
	void SetWatchAdsCount(int count);

	int GetDisableInterstitialAds() { return GetInt("dis_inter", 0); }
	void SetDisableInterstitialAds(int isDisabled) { SetInt("dis_inter", isDisabled); }
	// 0: the player hasn't chosen a name. Higher numbers say no more, since ProfileManager also counts each time that the server
	// takes the name. Both go up together.
	int GetNameChangedTimes() { return GetInt("name_changed_times"); }
	void SetNameChangedTimes(int times) { SetInt("name_changed_times", times); }
	int GetNameChangedTimes2() { return GetInt("name_changed_times2"); }
	void SetNameChangedTimes2(int times) { SetInt("name_changed_times2", times); }
	void SetUserPrediction(const std::string& prediction) { SetString("user_prediction", prediction); }
	// The version of the app with which the account began; empty before the first login.
	std::string GetStartVersion() { return GetString("start_version"); }

private:
	void StoreGems(int gems);
	void StoreBooster(BOOST_TYPE type, int count);
	void StoreUnlimit(BOOST_TYPE type, DateTime start, int seconds, const char* event, AnalyticDatas analyticDatas);
	void TrackGems(const char* event, int before, int change, AnalyticDatas analyticDatas);

	// --- nothing calls these yet ---
public:
	std::string GetUserPrediction() { return GetString("user_prediction"); }
	// The newest restaurant and its levels passed, as the restaurants tell them. Asking also stores a copy in the wallet, for the server.
	int GetNewestRestId();
	int GetNewestLevel();

private:
	int StoreMirror(const std::string& key, int value);
};
