#pragma once

#include "game/data/AnalyticDatas.h"
#include "game/data/GameRewards.h"

#include <memory>

class DataRestaurant;
enum class BOOST_TYPE : int;

// Restaurants, their coins and upgrades, and what rewards look like.
namespace GameUtils {
	// --- restaurants and coins ---
	// Never null; don't keep it.
	std::shared_ptr<DataRestaurant> GetDataRest(int rest_id);
	// The restaurant whose coins a reward means by its number: -1 is the newest one that can be played, -2 the current one. Ask
	// here before you pay or show a reward's coins.
	int GetRewardRestaurant(int resId = -1);
	// Adds coins to the newest restaurant that can be played.
	void AddCoinToResId(int quantity, const AnalyticDatas& analyticDatas = {}, bool updateImmediately = true);
	void AddResCoins(int resId, int delta, const AnalyticDatas& analyticDatas = {}, bool raiseEvent = true);

	// --- upgrades ---
	// The highest level of an upgrade item; -1 when there is no such item.
	int GetMaxLevelUpgrade(int resId, int id);
	// Nothing is left to buy.
	bool IsFullUpgrade(int resId);
	// How many steps of upgrades a restaurant offers. Without a table the first says 0, the second 1000, which nobody reaches.
	int GetUpgradeableCount(int resId);
	int UpgradeFullStepCount(int resId);
	// How many of them were bought. A delivery counts once it was claimed or finished early.
	int UpgradeMadeCount(int resId);
	// The dish or appliance that comes with this level; -1 when none does.
	int GetUnlockDish(int resId, int levelId);

	// --- rewards ---
	// The first line of that type, or null.
	const GameRewardItem* FindGameRewardItem(const std::vector<GameRewardItem>& list, REWARD_TYPE type);
	// One line, drawn by the weights in percent. Where these are less than 100 in all, there may be none.
	GameRewards RandomByWeight(const GameRewards& rewards);
	// Names of sprites; empty for a type without one.
	std::string GetBoostImg(BOOST_TYPE type);
	std::string GetGameRewardItemSpriteName(const GameRewardItem& item);
	std::string GetRewardIcon(const GameRewardItem& item); // the one that its table names
	std::string GetGameRewardItemSpriteName2(const GameRewardItem& item); // lollipops look different
	std::string GetSmallItemName(const GameRewardItem& item);

	// --- nothing calls these yet ---
	// The first of the map.
	int GetFirstRestaurantId();
	// Both take the restaurant by the number that rewards have: see GetRewardRestaurant.
	void MinusCoinRes(int resId, int delta, const AnalyticDatas& analyticDatas = {}, bool raiseEvent = true);
	bool IsEnoughCoins(int resId, int quantity);
	// What a report about this reward starts with.
	AnalyticDatas GetAnalyticDatas(const GameRewardItem& item, const std::string& eventName);
}
