#pragma once

#include "engine/device/PlatformSignIn.h"

#include <memory>

// Signs in with the account that the phone itself has, where there is such a thing. SocialPlatformManager has the one there is.
class AppleManager : public Object {
public:
	// An empty id: nobody signed in.
	using Callback = Action<std::string /*userId*/, std::string /*fullName*/, std::string /*token*/>;

	// Without asking the player, if that works.
	void TryQuickLogin(Callback callback);
	// The system's own window asks.
	void Login(Callback callback);

	// Null where the platform has none, as here.
	std::shared_ptr<PlatformSignIn> m_AppleAuthManager;

private:
	std::string FullName; // the system tells it only the first time

	// --- nothing calls these yet ---
public:
	// An account of this kind is connected.
	bool IsLoggedIn() const;
};
