#include "game/economy/HeartController.h"
#include "game/economy/screens/LollipopManager.h"
#include "game/map/APIItemMapSupport.h"
#include "game/map/screens/MapController.h"
#include "game/map/screens/WorldMapUIController.h"
#include "game/tutorials/TutorialActions.h"
#include "game/tutorials/TutorialMapManager.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"

// What lessons press on the map.

// It stopped for the lesson.
static void GoOnWithChain() {
	if (MapController* map = MapController::Instance()) {
		map->CanAutoPopLists();
	}
}

static void OpenThenGoOn(const char* popup) {
	PopupManager::OpenPopupWindows(popup, {.onHideCallBack = GoOnWithChain});
}

static void OpenRecommendedLevel() {
	WorldMapUIController* buttons = WorldMapUIController::Instance();
	if (buttons && APIItemMapSupport::cacheLevelRecommendTut) {
		const LevelConfigure& level = *APIItemMapSupport::cacheLevelRecommendTut;
		buttons->OnClickBtnLevel(1, level.NumLevel, level.Class, GoOnWithChain);
	}
}

static const TutorialActions actions({
	{"upgrade_map", TutorialTap::FOCUS, [] {
		if (WorldMapUIController* buttons = WorldMapUIController::Instance()) {
			buttons->OnClickButtonUpgrade();
		}
	}},
	{"open_recommend_level", TutorialTap::FOCUS, [] {
		HeartController::IsHasHeartOrInfinityHeart(OpenRecommendedLevel, [] { PopupManager::OpenPopupWindows(UIConstants::UIBuyHeart); });
	}},
	{"open_buyheart", TutorialTap::ANY, [] { OpenThenGoOn(UIConstants::UIBuyHeart); }},
	{"click_achi", TutorialTap::FOCUS, [] { OpenThenGoOn(UIConstants::UIDailyQuest); }},
	{"click_lollipop", TutorialTap::ANY, [] {
		if (LollipopManager* truck = LollipopManager::Instance()) {
			truck->OnClickButtonLollipop();
		}
	}},
	{"finish_tut", TutorialTap::BESIDE, [] {
		TutorialMapManager::SetFinishCurrentTut();
		GoOnWithChain();
	}},
});
