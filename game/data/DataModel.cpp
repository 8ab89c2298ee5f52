#include "game/data/DataModel.h"

#include "engine/values/MakeKnown.h"
#include "game/data/DataDecorate.h"
#include "game/data/DataRestaurant.h"
#include "game/data/DataUpgrade.h"

// By name, so that the cloud save has the same order in every build.
static std::map<std::string, DataModel::KnownStore>& GetKnownStores() {
	static std::map<std::string, DataModel::KnownStore> known;
	return known;
}

bool DataModel::AddStore(const char* name, KnownStore store) {
	return MakeKnown(GetKnownStores(), name, store);
}

DataModel::DataModel()
	: common(std::make_unique<DataCommon>())
	, happiness(std::make_unique<DataManagerBase>("happiness"))
	, store(std::make_unique<DataManagerBase>("store"))
	, downloadKey(std::make_unique<DataManagerBase>("key_downloaded"))
	, starterPack(std::make_unique<DataManagerBase>("starter_pack"))
	, tutorial(std::make_unique<DataManagerBase>("tutorial"))
	, evtPopupData(std::make_unique<DataManagerBase>("evtpopup_data"))
	, evtTeamQuest(std::make_unique<DataManagerBase>("evt_team_quest"))
	, unlockState(std::make_unique<DataManagerBase>("unl_state"))
	, listDatas{common.get(), happiness.get(), store.get(), starterPack.get(), tutorial.get(), unlockState.get()}
	, deviceStores{downloadKey.get()} {
	for (const auto& [name, known] : GetKnownStores()) {
		DataManagerBase* made = (stores[known.type] = known.make()).get();
		if (known.kind == StoreKind::Progress) {
			listDatas.push_back(made);
		} else if (known.kind == StoreKind::Device) {
			deviceStores.push_back(made);
		}
	}
}

DataModel::~DataModel() = default;

// Somebody may still hold the store of a restaurant when other progress takes its place. It mustn't write the old over the new.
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
	for (const auto& list : {listDatas, deviceStores}) {
		for (DataManagerBase* data : list) {
			data->LoadAllDatas();
		}
	}
}
