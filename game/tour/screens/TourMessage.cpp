#include "game/tour/screens/TourMessage.h"

#include "game/ui/popups/MessageBoxData.h"
#include "game/ui/popups/UIUtils.h"

void ShowTourMessage(const std::string& title, const std::string& message, const std::map<std::string, std::string>& values, Action<> onOk) {
	UIUtils::ShowMsgBox({.chooseYes = std::move(onOk), .message = message, .title = title, .yesText = "OK", .lockButtonAfterClick = true,
		.msgI18n_params = values});
}
