#include "game/data/APIItemMapSupport.h"
#include "game/map/screens/UINavigation.h"
#include "game/map/screens/UISelectLevel.h"
#include "game/map/screens/WorldMapController.h"
#include "game/server/SupportListener.h"

// --- nothing calls these yet ---

// The map turns to the last restaurant that can be played here. When the chosen progress has come further, the list shows
// where: that restaurant may have to be downloaded.
void UISelectLevel::CheckSyncData() {
	SupportListener* listener = SupportListener::Instance();
	if (!listener || !listener->IsChooseData) {
		return;
	}
	if (WorldMapController* pages = WorldMapController::Instance()) {
		pages->SrollToPageWorldMap(APIItemMapSupport::GetLastRestCanPlayNow(), false);
	}
	if (listener->IsSyncUp()) {
		UINavigation::OpenAt(listener->indexRestSync);
	}
	listener->ResetCacheChooseData();
}
