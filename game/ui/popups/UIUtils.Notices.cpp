#include "engine/device/Device.h"
#include "game/data/GameUtils.Rules.h"
#include "game/ui/popups/LoadingParams.h"
#include "game/ui/popups/MessageBoxData.h"
#include "game/ui/popups/NativePopupData.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/popups/UIUtils.h"

// --- notices ---

void UIUtils::NoInternetNotice(Action<> callBack, bool topUILayer) {
	ShowMsgBox({.chooseYes = callBack, .chooseOutside = callBack, .chooseClose = callBack, .message = "no_network_connection_msg", .title = "title_no_internet",
		.yesText = "OK", .uiTopLayer = topUILayer}, "no_internet");
}

bool UIUtils::CheckInternet() {
	if (GameUtils::HasInternet()) {
		return true;
	}
	NoInternetNotice();
	return false;
}

void UIUtils::UnexpectErrorNotice(Action<> callBack) {
	PopupManager::OpenPopupWindows(UIConstants::UIServerError, {.onHideCallBack = std::move(callBack)});
}

// --- questions ---

void UIUtils::ShowMsgBox(MessageBoxData msgBoxData, const std::string& suffix, Action<> onShow, Action<> onHide) {
	PopupManager::OpenPopupWindows(UIConstants::UIMsgBox,
		{.args = std::move(msgBoxData), .onShowCallBack = std::move(onShow), .onHideCallBack = std::move(onHide), .suffix = suffix});
}

void UIUtils::ShowMsg(const std::string& title, const std::string& msg, const std::string& okText, const std::string& noText, const std::string& suffix,
	Action<> onShow, Action<> onHide) {
	ShowMsgBox({.message = msg, .title = title, .yesText = okText, .noText = noText}, suffix, std::move(onShow), std::move(onHide));
}

void UIUtils::NativePopup(const NativePopupData& data) {
	Device::ShowAlert({data.title, data.message, data.positiveBtn, data.negativeBtn, data.onPositiveBtn, data.onNegativeBtn, data.cancelable});
}

// --- the spinner ---

void UIUtils::ShowLoadIndicator(float time, Action<> onHidecallBack, std::optional<Vector3> worldPos, Action<> onShowCallBack, bool hideCanvas,
	const std::string& suffix) {
	PopupManager::CreateLoadingTime(time, std::move(onHidecallBack), worldPos, std::move(onShowCallBack), LoadingParams{.hideMapBtn = hideCanvas}, suffix);
}

void UIUtils::HideLoadIndicator(const std::string& suffix) {
	PopupManager::HideLoadingTime(suffix);
}
