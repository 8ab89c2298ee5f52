#pragma once

#include "engine/core/Action.h"
#include "game/foundation/SingletonPersistent.h"

// What is known of the network.
enum class NetStatus {
	Offline,             // the device has none
	PendingVerification, // it has one; whether the internet lies behind it isn't known yet
	Error,               // nobody answered
	Mismatch,            // somebody else did, such as the login page of a hotel
	NetVerified,
};

// Knows whether the device is online. Asking costs nothing.
class InternetManager : public SingletonPersistent<InternetManager> {
	COMPONENT(InternetManager, SingletonPersistent<InternetManager>)
public:
	// The internet was reached, or there is at least a network.
	bool HasInternet();
	// The status has changed.
	static inline Listeners<NetStatus> onNetWorkStateEvent;
};
