#include "game/map/screens/MapController.h"

#include "engine/ui/Image.h"
#include "game/data/AssetBundleLoader.h"
#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/PlayedLevel.h"
#include "game/data/TableGlobal.h"
#include "game/foundation/MonoExtensions.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/popups/UIUtils.h"

REGISTER(MapController)

static const char* GetCanvasName() {
	if (GameUtils::IsScreenIpad()) {
		return UIConstants::UICanvasMapIpad;
	}
	bool isOtherDesign = GameConfigManager::GetGlobal().ab_test_desgin_star_gift == 1;
	return isOtherDesign ? UIConstants::UICanvasMapAB : UIConstants::UICanvasMap;
}

// Start-up has loaded the canvas's template, so that the map opens at once.
void MapController::InitUIMap() {
	if (Node* original = AssetBundleLoader::Instance()->LoadUIBundleRuntime(GetCanvasName())) {
		Node* canvas = original->Clone(CanvasMap);
		UIUtils::Reset(canvas);
		canvas->SetActive(true);
		UIUtils::StretchRectTransformParent(canvas);
	}
}

// The short chain follows, but not at once: the list of restaurants turns the page before it closes.
void MapController::OnMapChangeEvent(int) {
	if (autoPopupListCalled) {
		MonoExtensions::InvokeSafe(this, &MapController::CanAutoPopupByChangeMap, 0.5f);
	}
}

bool MapController::IsAt(const LevelConfigure& level) {
	return PlayedLevel::CurrentRestaurant == level.RestID && DataManager::Instance()->GetRestaurantLevels(level.RestID) == level.NumLevel;
}

void MapController::SetMapOverlay(bool active) {
	if (mapOverlay) {
		mapOverlay->node->SetActive(active);
	}
}
