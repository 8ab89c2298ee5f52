// The map's scene and its pages.

#include "engine/scene/Template.h"
#include "game/data/GameConfig.h"
#include "game/level/GameplayManager.h"
#include "game/map/APIItemMapSupport.h"
#include "game/map/screens/MapController.h"
#include "game/map/screens/WorldMapController.h"
#include "game/ui/sound/AudioManager.h"

using Gameplay::GameplayManager;

REGISTER(WorldMapController)

// Starts nothing else.
void MapController::OnEnable() {
	// Both flags are static and outlive a single map scene, so they are cleared on each enable,
	// before InitUIMap can run code that reads them.
	APIItemMapSupport::isShowingGiftBox = APIItemMapSupport::isRunFxAddKey = false;
	InitUIMap();
}

void MapController::OnStart() {
	// Without a page controller the map starts with no page, and nothing is raised.
	if (WorldMapController* pages = WorldMapController::Instance()) {
		pages->Init();
	}
}

void WorldMapController::RaiseMapChangeEvent(int mapId) {
	// The music depends on the listeners: with none attached, neither the event nor PlayMusicMap
	// happens.
	if (!onMapChangeEvent.IsEmpty()) {
		onMapChangeEvent.Raise(mapId);
		AudioManager::PlayMusicMap();
	}
}

void WorldMapController::Init() {
	SrollToPageWorldMap(GameplayManager::CurrentRestaurant, false);
}

// There is only the page that is shown.
void WorldMapController::SrollToPageWorldMap(int mapId, bool) {
	// A negative index marks an unknown restaurant. Leaving before the pages are destroyed keeps
	// the current page and CurrentRestaurant as they were.
	if (APIItemMapSupport::GetIndexResById(mapId) < 0) {
		return;
	}
	// Old pages go before the new one is made under the same node. In the reverse order this loop
	// would destroy the new page too.
	for (Node* page : node->GetChildren()) {
		page->Destroy();
	}
	GameConfig* countries = GameConfig::Instance();
	// Loads on first use only: once the list has entries, later page changes skip it.
	if (countries->Countries.empty()) {
		countries->Load();
	}
	// The prefab belongs to the country, so two restaurants in one country get the same page,
	// which is still rebuilt.
	Template::Make(countries->FindCountryById(countries->FindCountryByRestaurant(mapId)).PrefabPath, node);
	// Set before the event, so listeners that read CurrentRestaurant see the new id.
	GameplayManager::CurrentRestaurant = mapId;
	RaiseMapChangeEvent(mapId);
}

void WorldMapController::ScrollNextWorldMap() {
	// The id is not checked here; SrollToPageWorldMap ignores one that has no index.
	SrollToPageWorldMap(APIItemMapSupport::GetRestUnlockByIdRest(GameplayManager::CurrentRestaurant), true);
}

void WorldMapController::ScrollPreviousWorldMap() {
	SrollToPageWorldMap(APIItemMapSupport::GetIdPreviousRest(GameplayManager::CurrentRestaurant), true);
}

bool WorldMapController::PlayAnimUnlockRest(int, Action<>) {
	return false;
}
