#pragma once

#include "game/data/DataCommon.h"

#include <map>
#include <memory>
#include <vector>

class DataAchievement;
class DataAppRequest;
class DataCurrency;
class DataDailyBonus;
class DataDailyQuest;
class DataDailyTask;
class DataEventCollection;
class DataEventFood;
class DataRestaurant;
class DataSocial;
class DataWorldTour;
class DataWorldTourProgress;

// All stores of player data, each made once. Get it with DataManager::GetDataModel(). Include the header of the store that
// you use.
class DataModel {
public:
	DataModel();
	~DataModel();
	DataModel(const DataModel&) = delete;
	DataModel& operator=(const DataModel&) = delete;

	const std::unique_ptr<DataCurrency> currency;
	const std::unique_ptr<DataDailyBonus> dailyBonus;
	const std::unique_ptr<DataAchievement> achievement;
	const std::unique_ptr<DataDailyTask> dailyTask;
	const std::unique_ptr<DataCommon> common;
	const std::unique_ptr<DataSocial> social;
	const std::unique_ptr<DataManagerBase> happiness;
	const std::unique_ptr<DataManagerBase> store;       // timers and counters of the shop
	const std::unique_ptr<DataManagerBase> downloadKey; // installed versions of downloaded files
	const std::unique_ptr<DataManagerBase> starterPack;
	const std::unique_ptr<DataManagerBase> tutorial;
	const std::unique_ptr<DataManagerBase> evtPopupData;
	const std::unique_ptr<DataManagerBase> evtTeamQuest;
	const std::unique_ptr<DataEventCollection> eventCollect;
	const std::unique_ptr<DataAppRequest> dataAppRequest;
	const std::unique_ptr<DataManagerBase> unlockState; // features of the map
	const std::unique_ptr<DataDailyQuest> dataDailyQuest;
	const std::unique_ptr<DataWorldTour> dataWorldTour;
	const std::unique_ptr<DataWorldTourProgress> dataWorldTourProgress;
	const std::unique_ptr<DataEventFood> dataEvtFood;

	// By id, made on first use: ask DataManager::GetDataRes for one.
	std::map<int, std::shared_ptr<DataRestaurant>> restaurants;
	// Those that the cloud save carries in full, in its order.
	const std::vector<DataManagerBase*> listDatas;

	// Reads the stores anew once other progress stands in the preferences. The restaurants' stores are made anew.
	void LoadAllDatas();
};
