#include "engine/ui/Text.h"
#include "game/tour/screens/UIWorldTour.h"

void UIWorldTour::ShowMsgInfor(Vector3 position, const std::string& text) {
	if (position == msgInforPosition) {
		HideMsgInfor();
		return;
	}
	msgInforPosition = position;
	HideRewardBubble();
	msgInfor->SetPosition(position);
	msgInfor->SetActive(true);
	txtMsgInfor->SetText(text);
	hideMsgInforTween.Kill();
	AutoHideMsgInfor();
}

void UIWorldTour::AutoHideMsgInfor() {
	constexpr float TIME_TO_READ = 2;
	hideMsgInforTween = Tween::DelayedCall(TIME_TO_READ, this, &UIWorldTour::HideMsgInfor).SetRealTime();
}
