#pragma once

#include "game/data/AnalyticDatas.h"
#include "game/data/DataModel.h"
#include "game/foundation/SingletonPersistent.h"

class DataCurrency;

// Owns the player's data, and answers what other features ask of the restaurants' progress. A restaurant that has no
// store yet gets one, so nothing here fails.
class DataManager : public SingletonPersistent<DataManager> {
	COMPONENT(DataManager, SingletonPersistent<DataManager>)
public:
	DataManager();
	~DataManager() override;

	// Null before the manager exists.
	static DataModel* GetDataModel();
	// A feature's own store, by its class.
	template <class Store>
	static Store* Get() { return IsInstanced() ? static_cast<Store*>(&GetDataModel()->GetStore(typeid(Store))) : nullptr; }
	static DataCurrency* GetDataCurrency();
	// Stores of several features: the common one, and that of the shop's timers and counters.
	static DataCommon& GetCommon() { return *GetDataModel()->common; }
	static DataManagerBase& GetShop() { return *GetDataModel()->store; }

	// Don't keep it: it is replaced when other progress is loaded.
	std::shared_ptr<DataRestaurant> GetDataRes(int restId);
	// The last one unlocked in the order of the map.
	int GetNewestResId();
	std::shared_ptr<DataRestaurant> GetNewestResData() { return GetDataRes(GetNewestResId()); }

	int GetRestaurantLevels(int restId);
	// Never sets it lower.
	void SetRestaurantLevels(int restId, int level);
	int GetRestaurantKeys(int restId);
	void SetRestaurantKeys(int restId, int keys);
	void AddRestaurantKeys(int restId, int keys);
	int GetRestaurantCoins(int restId);
	void SetRestaurantCoins(int restId, int coins, const AnalyticDatas& analyticDatas = {}, bool raiseEvent = true);
	void AddRestaurantCoins(int restId, int amount, const AnalyticDatas& analyticDatas = {}, bool raiseEvent = true);
	void MinusRestaurantCoins(int restId, int amount, const AnalyticDatas& analyticDatas = {}, bool raiseEvent = true);
	int GetRestaurantReplayLevels(int restId);
	// The same, but at least the first number behind the map's last level.
	int GetRestaurantReplayLevelsWithCheck(int restId);
	void SetRestaurantReplayLevels(int restId, int level);

	// The best stage reached in a level.
	int GetLevelStage(int restId, int level);
	// Never sets it lower.
	void SetLevelStage(int restId, int level, int stage);
	// How many of the levels passed have reached this stage.
	int CountLevelsByStage(int restId, int stage);

	// The level bought of an upgrade item.
	int GetItemUpgradeData(int restId, int itemId);
	// The level at which a kitchen item appears in a level: an upgrade still on its way doesn't count.
	int GetUpgradeDataByConfigName(int restId, const std::string& configName);

protected:
	void OnCreate() override;

private:
	std::unique_ptr<DataModel> dataModel;

	// --- nothing calls these yet ---
public:
	// A kitchen item's first appearance in a level is celebrated: this is still to come.
	bool NeedPlayEffectInGamePlay(int restId, const std::string& itemConfigName);
	// It was done.
	void SavePlayEffectInGamePlay(int restId, const std::string& itemConfigName);
};
