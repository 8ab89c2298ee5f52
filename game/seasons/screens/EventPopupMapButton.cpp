#include "game/seasons/screens/EventPopupMapButton.h"

#include "engine/core/Node.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/GameUtils.Texts.h"
#include "game/seasons/screens/EventPopupController.h"
#include "game/ui/popups/UIUtils.h"

REGISTER(EventPopupMapButton)

void EventPopupMapButton::OnStart() {
	if (button) {
		button->onClick.Add(this, &EventPopupMapButton::OnClickButton);
	}
}

void EventPopupMapButton::Init(const EventPopupData& popup) {
	data = popup;
	const auto condition = data.ParseCondition();
	if (condition && !condition->count_down_to.empty()) {
		StartRoutine(CountDown(*condition));
	}
}

// When the popup's time is over, the button is hidden and stays so.
Routine EventPopupMapButton::CountDown(EventPopupCondition condition) {
	for (int seconds; (seconds = condition.GetTimeCountDownRemaining()) > 0;) {
		if (txtTimer) {
			txtTimer->SetText(GameUtils::GetTimeStringMapBtn(seconds));
		}
		co_await RealSeconds(1);
	}
	node->SetActive(false);
}

void EventPopupMapButton::OnClickButton() {
	if (UIUtils::CheckInternet()) {
		EventPopupController::Open(data);
	}
}

bool EventPopupMapButton::IsForBuyer() const {
	const auto condition = data.ParseCondition();
	return !condition || condition->IsForBuyer();
}

void EventPopupMapButton::HideAndStopCountDown() {
	node->Destroy();
}
