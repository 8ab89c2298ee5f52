#include "game/map/APIItemMapSupport.h"
#include "game/map/screens/UINavigation.h"
#include "game/map/screens/WorldMapController.h"
#include "game/ui/popups/MessageBoxData.h"
#include "game/ui/popups/UIUtils.h"

void APIItemMapSupport::ShowPopupWarring() {
	UIUtils::ShowMsgBox({.message = "collect_keys_to_unlock", .title = "title_collect_key", .yesText = "OK"});
}

static void LeaveListFor(int idMap) {
	UINavigation* list = UINavigation::Instance();
	if (!list) {
		return;
	}
	list->ClosePopup();
	WorldMapController* pages = WorldMapController::Instance();
	if (pages && APIItemMapSupport::RestCanPlayNow(idMap)) {
		pages->SrollToPageWorldMap(idMap, true);
	}
}

void APIItemMapSupport::ShowPopupPlayMiniGame(int idMap) {
	Action<> leave([idMap] { LeaveListFor(idMap); });
	UIUtils::ShowMsgBox({.chooseYes = leave, .message = "collect_minigame_to_unlock", .title = "title_warring_minigame", .yesText = "OK"});
}

void APIItemMapSupport::ShowPopupWait() {
	UIUtils::ShowMsgBox({.message = "wait_download_finish_previous_res", .title = "title_download_pause", .yesText = "OK"});
}

void APIItemMapSupport::ShowMessage(const std::string& content) {
	UIUtils::ShowMsgBox({.message = content, .yesText = "OK"});
}
