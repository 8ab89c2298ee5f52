#include "engine/device/TrackingConsent.h"

#include "engine/core/OfRun.h"
#include "engine/device/Device.h"

Listeners<TrackingAnswer> TrackingConsent::onAnswer;

static OfRun<TrackingAnswer> given{TrackingAnswer::NotDetermined};

TrackingAnswer TrackingConsent::Get() {
	return given;
}

void TrackingConsent::Ask() {
	Device::Note("AskToTrack", "");
	Device::AnswerLater([] {
		given = Device::GetAnswer("AskToTrack", true) ? TrackingAnswer::Authorized : TrackingAnswer::Denied;
		onAnswer.Raise(given);
	});
}

void TrackingConsent::Set(TrackingAnswer answer) {
	given = answer;
}
