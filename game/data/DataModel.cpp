#include "game/data/DataModel.h"

#include "game/data/DataRestaurant.h"
#include "game/economy/DataCurrency.h"
#include "game/quests/DataAchievement.h"
#include "game/quests/DataDailyBonus.h"
#include "game/quests/DataDailyQuest.h"
#include "game/quests/DataDailyTask.h"
#include "game/seasons/DataEventCollection.h"
#include "game/seasons/DataEventFood.h"
#include "game/server/DataSocial.h"
#include "game/social/DataAppRequest.h"
#include "game/tour/DataWorldTour.h"
#include "game/tour/DataWorldTourProgress.h"
#include "game/upgrades/DataDecorate.h"
#include "game/upgrades/DataUpgrade.h"

DataModel::DataModel()
	: currency(std::make_unique<DataCurrency>())
	, dailyBonus(std::make_unique<DataDailyBonus>())
	, achievement(std::make_unique<DataAchievement>())
	, dailyTask(std::make_unique<DataDailyTask>())
	, common(std::make_unique<DataCommon>())
	, social(std::make_unique<DataSocial>())
	, happiness(std::make_unique<DataManagerBase>("happiness"))
	, store(std::make_unique<DataManagerBase>("store"))
	, downloadKey(std::make_unique<DataManagerBase>("key_downloaded"))
	, starterPack(std::make_unique<DataManagerBase>("starter_pack"))
	, tutorial(std::make_unique<DataManagerBase>("tutorial"))
	, evtPopupData(std::make_unique<DataManagerBase>("evtpopup_data"))
	, evtTeamQuest(std::make_unique<DataManagerBase>("evt_team_quest"))
	, eventCollect(std::make_unique<DataEventCollection>())
	, dataAppRequest(std::make_unique<DataAppRequest>())
	, unlockState(std::make_unique<DataManagerBase>("unl_state"))
	, dataDailyQuest(std::make_unique<DataDailyQuest>())
	, dataWorldTour(std::make_unique<DataWorldTour>())
	, dataWorldTourProgress(std::make_unique<DataWorldTourProgress>())
	, dataEvtFood(std::make_unique<DataEventFood>())
	, listDatas{common.get(), achievement.get(), dailyBonus.get(), currency.get(), happiness.get(), store.get(), starterPack.get(),
		tutorial.get(), unlockState.get(), eventCollect.get(), dataDailyQuest.get(), dataEvtFood.get()} {}

DataModel::~DataModel() = default;

// Whoever still holds a store whose place was taken must not write the old progress over the new.
static void Retire(DataRestaurant& restaurant) {
	restaurant.isOnlyInMemory = true;
	restaurant.dataUpgrade->isOnlyInMemory = true;
	restaurant.dataDecorate->isOnlyInMemory = true;
	restaurant.dataLevelStage->isOnlyInMemory = true;
}

void DataModel::LoadAllDatas() {
	for (auto& [restId, restaurant] : restaurants) {
		Retire(*restaurant);
	}
	restaurants.clear();
	for (DataManagerBase* data : listDatas) {
		data->LoadAllDatas();
	}
	social->LoadAllDatas();
	downloadKey->LoadAllDatas();
	dailyTask->LoadAllDatas();
}
