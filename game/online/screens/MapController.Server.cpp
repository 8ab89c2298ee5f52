#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/TableGlobal.h"
#include "game/map/screens/MapController.h"
#include "game/services/AIHelpServiceManager.h"
#include "game/ui/popups/MessageBoxData.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/popups/UIUtils.h"

// What the server and the account have to say on the map.

// The game doesn't find out by itself that something is wrong with the server: the settings say so.
Action<> MapController::CanAutoPopupServerError(Action<> next) {
	return {this, [next] {
		const TableGlobal& global = GameConfigManager::GetGlobal();
		const LevelConfigure& level = DataLoginUtils::IsLoginedServer() ? global.unlock_server_error_user_id : global.unlock_server_error;
		if (global.enable_server_error_popup == 0 || DataLoginUtils::IsShowServerError() || !GameUtils::IsFeatureUnlocked(level)) {
			next();
			return;
		}
		PopupManager::OpenPopupWindows(UIConstants::UIServerError2, {.onHideCallBack = next});
		DataLoginUtils::SetKeyShowPopupError();
	}};
}

static void AskSupport() {
	if (UIUtils::CheckInternet()) {
		AIHelpServiceManager::ShowConversationWithConfig();
		AIHelpServiceManager::Reset();
	}
}

// A banned player can't play on: the box stays.
Action<> MapController::CanAutoBannedPopup(Action<> next) {
	return {this, [next] {
		if (!DataLoginUtils::IsBanned()) {
			next();
			return;
		}
		const bool hasSupport = AIHelpServiceManager::aiHelpInited;
		UIUtils::ShowMsgBox({.chooseYes = AskSupport, .message = hasSupport ? "UIPopup/banned_popup_content" : "UIPopup/banned_popup_alone",
			.title = "UIPopup/banned_popup_title", .yesText = hasSupport ? "UIPopup/banned_popup_button" : "", .hideCloseBtn = true, .hideOutSideBtn = true, .dontClosePopup = true});
	}};
}

Action<> MapController::CanAutoRecomentLogin(Action<> next) {
	return {this, [next] {
		bool isDue = !DataLoginUtils::IsDisableLogIn() && DataManager::GetDataModel()->tutorial->GetInt("tut_login") == 0 && IsAt(GameConfigManager::GetGlobal().levelConnectFb)
			&& DataLoginUtils::GetSyncLoginType() <= LOGIN_TYPE::DEVICE;
		isDue ? DataLoginUtils::ShowLoginPopup(next) : next();
	}};
}
