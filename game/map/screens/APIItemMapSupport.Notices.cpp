#include "game/data/APIItemMapSupport.h"
#include "game/data/DataManager.h"
#include "game/data/PlayedLevel.h"
#include "game/map/screens/UINavigation.h"
#include "game/map/screens/WorldMapController.h"
#include "game/ui/popups/MessageBoxData.h"
#include "game/ui/popups/UIUtils.h"
#include "game/ui/screens/TipText.h"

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

// --- nothing calls these yet ---

void APIItemMapSupport::ShowPopupWait() {
	UIUtils::ShowMsgBox({.message = "wait_download_finish_previous_res", .title = "title_download_pause", .yesText = "OK"});
}

bool APIItemMapSupport::CheckLockStageRest(int idRes, int tier, Node* objParent) {
	const ItemMapConfigure* row = FindItemMapConfigure(idRes);
	if (!row || row->level_lock_stage <= 0 || tier != 2) {
		return false;
	}
	if (DataManager::Instance()->GetLevelStage(PlayedLevel::CurrentRestaurant, row->level_lock_stage) > 0) {
		return false;
	}
	TipText::Create(objParent, TipDirection::Up, row->text_lock);
	return true;
}
