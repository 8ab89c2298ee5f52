#pragma once

#include "engine/core/Action.h"
#include "engine/core/OfRun.h"
#include "engine/device/Device.h"

// What a push message does that the player has touched: it brings a gift, or opens the inbox.
//
//	action  "REWARD" or "OPEN_MAIL_BOX"
//	data    for a gift its lines as JSON: [{"type":1,"quantity":15}]. Never empty.
//
// The action waits for the map, whose chain of popups begins with it.
class OneSignalCustomAction {
public:
	static void OnNotificationClicked(const PushData& additionalData);
	// The chain's first step.
	static void CheckOneSignalCustomAction(Action<> nextStep);

private:
	static inline OfRun<PushData> currentDict; // the message that was touched, until its action is done
};
