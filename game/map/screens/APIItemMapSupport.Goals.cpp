#include "game/data/APIItemMapSupport.h"
#include "game/data/PlayedLevel.h"
#include "game/map/screens/UINavigation.h"
#include "game/map/screens/UISelectLevel.h"
#include "game/map/screens/WorldMapController.h"

void APIItemMapSupport::OpenLevelGoal(int restId, int level) {
	if (!RestCanPlayNow(restId)) {
		UINavigation::OpenToFetch(restId);
		return;
	}
	WorldMapController* pages = WorldMapController::Instance();
	if (pages && restId != PlayedLevel::CurrentRestaurant) {
		pages->SrollToPageWorldMap(restId, true);
	}
	if (UISelectLevel* levels = UISelectLevel::Instance()) {
		levels->ScrollToIndexAndOpenGoal(level);
	}
}
