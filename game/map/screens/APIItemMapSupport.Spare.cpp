#include "game/data/APIItemMapSupport.h"
#include "game/data/DataManager.h"
#include "game/data/PlayedLevel.h"
#include "game/ui/popups/MessageBoxData.h"
#include "game/ui/popups/UIUtils.h"
#include "game/ui/screens/TipText.h"

void APIItemMapSupport::ShowPopupWait() {
	UIUtils::ShowMsgBox({.message = "wait_download_finish_previous_res", .title = "title_download_pause", .yesText = "OK"});
}

bool APIItemMapSupport::CheckLockStageRest(int idRes, int tier, Node* objParent) {
	const ItemMapConfigure* row = GetDataRest(idRes);
	if (!row || row->level_lock_stage <= 0 || tier != 2) {
		return false;
	}
	if (DataManager::Instance()->GetLevelStage(PlayedLevel::CurrentRestaurant, row->level_lock_stage) > 0) {
		return false;
	}
	TipText::Create(objParent, TipDirection::Up, row->text_lock);
	return true;
}
