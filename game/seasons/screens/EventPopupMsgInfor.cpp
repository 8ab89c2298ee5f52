#include "game/seasons/screens/EventPopupMsgInfor.h"

#include "engine/core/Node.h"
#include "engine/ui/Button.h"
#include "game/seasons/screens/EventPopupController.h"

REGISTER(EventPopupMsgInfor)

void EventPopupMsgInfor::OnStart() {
	for (Button* button : {inforButton.Get(), bubbleButton.Get()}) {
		if (button) {
			button->onClick.Add(this, &EventPopupMsgInfor::Toggle);
		}
	}
}

void EventPopupMsgInfor::Toggle() {
	const bool isShown = !bubbleObj->IsActive();
	bubbleObj->SetActive(isShown);
	if (isShown && evtController) {
		evtController->OnClickMsgInfor(bubbleId);
	}
}

void EventPopupMsgInfor::HideBubble() {
	bubbleObj->SetActive(false);
}
