#include "engine/device/TrackingConsent.h"

#include "engine/device/Device.h"
#include "engine/motion/Tween.h"

Listeners<TrackingAnswer> TrackingConsent::onAnswer;

static TrackingAnswer given = TrackingAnswer::NotDetermined;

TrackingAnswer TrackingConsent::Get() {
	return given;
}

void TrackingConsent::Ask() {
	Device::Note("AskToTrack", "");
	Tween::DelayedCall(0, [] {
		given = Device::GetAnswer("AskToTrack", true) ? TrackingAnswer::Authorized : TrackingAnswer::Denied;
		onAnswer.Raise(given);
	}).SetRealTime();
}

void TrackingConsent::Set(TrackingAnswer answer) {
	given = answer;
}
