#include "game/data/APIItemMapSupport.h"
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

void APIItemMapSupport::ShowMessage(const std::string& content) {
	UIUtils::ShowMsgBox({.message = content, .yesText = "OK"});
}

void APIItemMapSupport::ShowPopupUnlock(const LevelConfigure& opens, const std::string& title) {
	UIUtils::ShowMsgBox({.message = "UIPopup/level_unlock_feature", .title = title, .yesText = "OK",
		.msgI18n_params = {{"LEVEL", std::to_string(opens.NumLevel - 1)}, {"REST_NAME", GetNameRestI18(opens.RestID)}}});
}
