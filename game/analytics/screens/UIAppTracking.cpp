#include "game/analytics/screens/UIAppTracking.h"

#include "engine/device/TrackingConsent.h"
#include "engine/ui/Button.h"
#include "game/analytics/GameAnalyticManager.h"
#include "game/foundation/Logger.h"

REGISTER(UIAppTracking)

// By TrackingAnswer.
static constexpr const char* answerEvents[] = {"App_Tracking_Not_Determined", "App_Tracking_Restricted", "App_Tracking_Denied", "App_Tracking_Authorized"};

void UIAppTracking::OnStart() {
	Base::OnStart();
	btnNext->onClick.Add(this, &UIAppTracking::OnClickBtnNext);
	TrackingConsent::onAnswer.Add(this, &UIAppTracking::OnAuthorizationRequestDone);
}

void UIAppTracking::OnShow() {
	Base::OnShow();
	blurObject->SetActive(false);
}

void UIAppTracking::OnClickBtnNext() {
	if (TrackingConsent::Get() == TrackingAnswer::Authorized) {
		OnClickBtnClose();
		return;
	}
	Logger::Instance()->Debug<UIAppTracking>("Requesting authorization...");
	blurObject->SetActive(true);
	TrackingConsent::Ask();
	GameAnalyticManager::TrackEvent("App_Tracking_Show");
}

void UIAppTracking::OnAuthorizationRequestDone(TrackingAnswer answer) {
	Logger::Instance()->Debug<UIAppTracking>("{0}", answerEvents[int(answer)]);
	GameAnalyticManager::TrackEvent(answerEvents[int(answer)]);
	StartRoutine(CloseNextFrame());
}

Routine UIAppTracking::CloseNextFrame() {
	co_await NextFrame();
	blurObject->SetActive(false);
	OnClickBtnClose();
}
