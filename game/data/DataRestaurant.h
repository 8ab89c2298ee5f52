#pragma once

#include "game/data/AnalyticDatas.h"
#include "game/data/DataLevelStage.h"
#include "game/data/DataManagerBase.h"

#include <algorithm>
#include <memory>

class DataDecorate;
class DataUpgrade;

// The player's progress in one restaurant. Get it from DataManager whenever you need it and keep none: when progress is
// loaded from the server, new ones take their place.
class DataRestaurant : public DataManagerBase {
public:
	DataRestaurant();
	~DataRestaurant() override;

	int Id = 0;
	const std::unique_ptr<DataUpgrade> dataUpgrade;
	const std::unique_ptr<DataDecorate> dataDecorate;
	const std::unique_ptr<DataLevelStage> dataLevelStage;

	// 1 when the restaurant is unlocked.
	int GetUnlockState() { return GetInt("unlock", 0); }
	void SetUnlockState(int state) { SetInt("unlock", state); }
	// More than any restaurant has. A save or a message of the support staff may have a wrong number, up to which the game would
	// count for minutes.
	static constexpr int MOST_LEVELS = 1000;
	// The levels passed, which is the number of the highest level won.
	int GetLevels() { return std::min(GetInt("lvl", 0), MOST_LEVELS); }
	void SetLevels(int level) { SetInt("lvl", level); }
	int GetStars() { return GetInt("stars", 0); }
	void SetStars(int stars) { SetInt("stars", stars); }
	int GetTotalKeys() { return GetInt("total_keys", 0); }
	void SetTotalKeys(int keys) { SetInt("total_keys", keys); }
	// How many of these keys were gifts. To count the keys anew by the levels won, add them.
	int GetGiftKeys() { return GetInt("gift_keys", 0); }
	void SetGiftKeys(int keys) { SetInt("gift_keys", keys); }
	int GetCoins() { return GetInt("pc", 0); }
	// Only stores them: see SetCoin.
	void SetCoins(int coins) { SetInt("pc", coins); }
	// The next level of the replay mode, whose numbers go on behind the last level of the map.
	int GetReplayLevels() { return GetInt("replay_level", 0); }
	void SetReplayLevels(int level) { SetInt("replay_level", level); }
	// The last level won on the map, the last one won again, and the last one lost.
	int GetLastLevel() { return GetInt("last_lvl", 1); }
	void SetLastLevel(int level) { SetInt("last_lvl", level); }
	int GetLastLevelStage() { return GetInt("last_stg", 0); }
	void SetLastLevelStage(int stage) { SetInt("last_stg", stage); }
	void SetLastLevelReplay(int level) { SetInt("last_lvl_rep", level); }
	void SetLastLevelLose(int level) { SetInt("last_lvl_ls", level); }
	void SetLastLevelStageLose(int stage) { SetInt("lvl_stg_ls", stage); }
	// The reward for opening the restaurant. The first number is 1 when it is due to be shown, the second when it was claimed.
	int GetNeedShowRewardOpen() { return GetInt("rw_open", 0); }
	void SetNeedShowRewardOpen(int state) { SetInt("rw_open", state); }
	int GetClaimRewardOpen() { return GetInt("rw_open_cl", 0); }
	void SetClaimRewardOpen(int state) { SetInt("rw_open_cl", state); }

	// Change the balance, which may become negative: ask first whether the player has enough. raiseEvent tells the screens.
	// With analytics values the change is reported.
	void AddCoin(int amount, const AnalyticDatas& analyticDatas = {}, bool raiseEvent = true);
	void CostCoin(int amount, const AnalyticDatas& analyticDatas = {}, bool raiseEvent = true);
	void SetCoin(int value, const AnalyticDatas& analyticDatas = {}, bool raiseEvent = true);

	// Names the sub-stores too.
	void SetPrefix(const std::string& newPrefix) override;
	void DeleteAll() override;

private:
	void ChangeCoins(int coins, int amount, bool raiseEvent);
	void TrackCoins(const char* event, int before, int change, AnalyticDatas analyticDatas);

	// --- nothing calls these yet ---
public:
	// The last level won again, and the last one lost, with its stage.
	int GetLastLevelReplay() { return GetInt("last_lvl_rep", 1); }
	int GetLastLevelLose() { return GetInt("last_lvl_ls", 0); }
	int GetLastLevelStageLose() { return GetInt("lvl_stg_ls", 0); }
	// A kitchen item's first appearance in a level is celebrated: this is still to come.
	bool NeedPlayEffectInGamePlay(const std::string& itemConfigName);
	// It was done.
	void SavePlayEffectInGamePlay(const std::string& itemConfigName);
};
