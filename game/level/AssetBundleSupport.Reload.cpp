#include "game/data/AssetBundleDefine.h"
#include "game/data/AssetBundleGamePlay.h"
#include "game/data/AssetBundleSupport.h"
#include "game/data/DataRestaurant.h"
#include "game/data/GameUtils.Restaurants.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/InstalledVersions.h"
#include "game/data/PlayedLevel.h"
#include "game/data/TableUpgrade.h"
#include "game/level/ConfigsManager.h"
#include "game/level/GameplayDataManager.h"
#include "game/level/LoadRestaurantManager.h"
#include "game/level/kitchen/GameplayHierachyManager.h"

// Content that was replaced while the player went on.

// True from the moment when a kitchen is begun until the map is back. The scene alone changes only once the kitchen is ready.
static bool IsLevelThere() {
	GameplayHierachyManager* level = GameplayHierachyManager::Instance();
	return GameUtils::InSceneGamePlay() || (level && level->IsActive());
}

void AssetBundleSupport::ReloadAllDataAfterDownloadInBG() {
	int restaurant = PlayedLevel::CurrentRestaurant;
	// "ck_key": the map has already counted the restaurant's keys by the content that would be replaced.
	if (!needReloadAllData || IsLevelThere() || GameUtils::GetDataRest(restaurant)->GetInt("ck_key") == 1) {
		return;
	}
	std::string key = AssetBundleGamePlay::GetRestaurantBundleName(restaurant);
	auto newest = AssetBundleGamePlay::ListBundleGamePlay.find(key);
	if (newest == AssetBundleGamePlay::ListBundleGamePlay.end() || InstalledVersions::GetDownloadedVersion(key) < newest->second.version) {
		return;
	}
	if (LoadRestaurantManager* loader = LoadRestaurantManager::Instance()) {
		loader->CheckAndUnloadPreviousRest(true);
		loader->ClearStuffCache(restaurant);
	}
	// The map looks at levels long before one is played, and not only at those of this restaurant.
	Gameplay::GameplayDataManager::Instance()->Dispose(-1);
	Gameplay::ConfigsManager::Instance()->Reset(-1);
	TableUpgrade::ClearAllDictData();
	needReloadAllData = false;
}
