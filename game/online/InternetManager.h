#pragma once

#include "engine/core/Action.h"
#include "game/foundation/SingletonPersistent.h"

class HttpRequest;

// What is known of the network.
enum class NetStatus {
	Offline,             // the device has none
	PendingVerification, // it has one; whether the internet lies behind it isn't known yet
	Error,               // nobody answered
	Mismatch,            // somebody else did, such as the login page of a hotel
	NetVerified,
};

// Knows whether the device is online. Asking costs nothing: now and then it looks by itself, at the address that the build
// names. That answers "204 No Content", which no login page does.
class InternetManager : public SingletonPersistent<InternetManager> {
public:
	// The internet was reached, or there is at least a network.
	bool HasInternet();
	// The status has changed.
	static inline Listeners<NetStatus> onNetWorkStateEvent;

protected:
	void OnStart() override;

private:
	Routine Watch(std::string address);
	static NetStatus Judge(const HttpRequest& request);
	void SetStatus(NetStatus newStatus);

	// Seconds from one look to the next, while all is well and while it isn't.
	float checkPeriod = 60;
	float retryDelay = 10;
	NetStatus status = NetStatus::PendingVerification;

	COMPONENT(InternetManager, SingletonPersistent<InternetManager>, checkPeriod, retryDelay)
};
