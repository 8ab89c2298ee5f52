#include "game/map/APIItemMapSupport.h"

#include "engine/values/Format.h"
#include "game/data/AssetBundleGamePlay.h"
#include "game/data/DataCommon.h"
#include "game/data/DataManager.h"
#include "game/foundation/GameVersion.h"
#include "game/level/GameplayDataManager.h"
#include "game/level/GameplayManager.h"

using Gameplay::GameplayManager;

void APIItemMapSupport::CacheLastLevelPlay() {
	lastLvPlay = LevelConfigure(GameplayManager::CurrentRestaurant, GameplayManager::CurrentLevel, GameplayManager::CurrentClass);
}

void APIItemMapSupport::ClearLastLevelPlay() {
	lastLvPlay.reset();
	needPlayAddKeyAnim = false;
}

bool APIItemMapSupport::CheckLevelHasKey(int idRest, int level, int tier) {
	if (!AssetBundleGamePlay::CheckHasBundleGamePlay(idRest) && !HasLocalResource(idRest)) {
		return false;
	}
	try {
		const Gameplay::GameplayDataRow* row = Gameplay::GameplayDataManager::Instance()->GetGameplayData(idRest, level, tier);
		return row && row->IsKey();
	} catch (const std::exception& error) {
		Log::Error(Format("Can't tell whether level {0} of restaurant {1} has a key: {2}", level, idRest, error.what()));
		return false;
	}
}

bool APIItemMapSupport::IsShowTutRate() {
	return DataManager::GetDataModel()->tutorial->GetInt("tut_rate") == 1;
}

bool APIItemMapSupport::IsRate() {
	DataModel* data = DataManager::GetDataModel();
	return data->tutorial->GetInt("is_rate") == 1 && data->common->GetString("rate_ver") == GAME_VERSION;
}

void APIItemMapSupport::CountLevelRate() {
	DataManagerBase& store = *DataManager::GetDataModel()->tutorial;
	store.SetInt("count_show_rate", store.GetInt("count_show_rate") + 1);
}
