#pragma once

#include "engine/core/Action.h"

// What the player has answered to the system's question whether the game may follow them across other apps.
enum class TrackingAnswer { NotDetermined, Restricted, Denied, Authorized };

// The system's question whether the game may follow the player. Here nobody is asked: Device::SetAnswer("AskToTrack", …) says what the
// player would answer; usually yes.
namespace TrackingConsent {
	TrackingAnswer Get();
	// The answer comes later.
	void Ask();
	extern Listeners<TrackingAnswer> onAnswer;
	// For tests.
	void Set(TrackingAnswer answer);
}
