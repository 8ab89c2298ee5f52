#pragma once

#include "engine/core/Action.h"

#include <map>
#include <string>

// The service that knows from which advertisement or invitation a player came, played by a stand-in that knows only the links
// that it has made. Tests report the rest. Device::GetCalls keeps what the game tells it.
namespace Attribution {
	// The key names the game's account, the id the game in the store.
	void Start(const std::string& developerKey, const std::string& appId);
	void Send(const std::string& event, const std::map<std::string, std::string>& values = {});

	// Where the player came from, as JSON text: when the game was installed, and whenever a link opens it.
	extern Listeners<std::string> onInstalled;
	extern Listeners<std::string> onOpened;
	extern Listeners<std::string> onFailed; // why nobody knows

	// Makes a link that tells these values to whoever installs the game through it. It comes later, unless
	// Device::SetAnswer("MakeInviteLink", false) says that none does.
	void MakeInviteLink(const std::map<std::string, std::string>& values);
	extern Listeners<std::string> onInviteLink;
}
