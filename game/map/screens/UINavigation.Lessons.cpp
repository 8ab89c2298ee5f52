#include "game/data/APIItemMapSupport.h"
#include "game/economy/UIUtils.Rewards.h"
#include "game/map/screens/UINavigation.h"
#include "game/map/screens/UISelectLevel.h"
#include "game/map/screens/WorldMapController.h"
#include "game/tutorials/TutorialActions.h"
#include "game/tutorials/TutorialMapManager.h"

// How lessons lead to the next restaurant. Restaurants are told by their place on the map.

void UINavigation::OpenForLesson(int indexRest, Action<UINavigation*> onShown) {
	OpenAt(indexRest, onShown);
	if (instance) {
		instance->AddFocusToItem(indexRest);
	}
}

template <int position>
static void OpenListAndRestaurant() {
	UIUtils::ClearAllGiftBox();
	if (UISelectLevel* levels = UISelectLevel::Instance()) {
		APIItemMapSupport::SetKeyClaimGiftUnlockRest(levels->idCurrentRest); // the lesson follows the chest, which has given the gift
	}
	UINavigation::OpenForLesson(position, [](UINavigation* list) { list->Download(position); });
}

static const TutorialActions navigationActions({
	{"click_next_rest", TutorialTap::FOCUS, [] {
		if (WorldMapController* pages = WorldMapController::Instance()) {
			pages->ScrollNextWorldMap();
		}
	}},
	{"open_navigation", TutorialTap::FOCUS, OpenListAndRestaurant<2>},
	{"open_navigation3", TutorialTap::FOCUS, OpenListAndRestaurant<3>},
	{"open_navi_download_rest2", TutorialTap::FOCUS, [] { UINavigation::OpenForLesson(2); }},
	{"click_btn_navi", TutorialTap::FOCUS, [] {
		TutorialMapManager::SetFinishCurrentTut();
		if (UINavigation* list = UINavigation::Instance()) {
			list->ClickTutDownloadRest();
		}
	}},
	{"open_rest2", TutorialTap::FOCUS, [] {
		TutorialMapManager::SetFinishCurrentTut();
		if (UINavigation* list = UINavigation::Instance()) {
			list->OpenToMapRestIndex(2);
		}
	}},
});
