#include "engine/ui/EventTrigger.h"
#include "engine/ui/Text.h"
#include "game/ui/popups/MessageBoxData.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/popups/UIUtils.h"

void UIUtils::NoAdsAvailable(Action<> callBack) {
	ShowMsgBox({.chooseYes = std::move(callBack), .message = "no_ads_available_msg", .title = "title_no_ads", .yesText = "OK"});
}

void UIUtils::ConnectFaceBookErrorNotice() {
	ShowMsg("Notice!", "Facebook binding failed. Authentication error.", "OK", "");
}

void UIUtils::ShowMsgBoxWithTexture(MessageBoxData msgBoxData) {
	PopupManager::OpenPopupWindows(UIConstants::UIMsgBoxTexture, {.args = std::move(msgBoxData)});
}

void UIUtils::SetAlphaImg(Graphic* img, float alpha) {
	img->SetAlpha(alpha);
}

void UIUtils::SetAlphaText(Text* text, float alpha) {
	text->SetAlpha(alpha);
}

void UIUtils::OnInitButton(EventTrigger* trigger, Action<> callBack) {
	if (!trigger->Has(TriggerKind::Click)) {
		trigger->Add(TriggerKind::Click, [callBack](const PointerEvent&) { callBack(); });
	}
}

Tween UIUtils::DelayCall(float time, Action<> callback) {
	return Tween::DelayedCall(time, std::move(callback));
}
