#pragma once

#include "engine/core/Action.h"

#include <map>
#include <optional>
#include <string>

// Settings that the game's makers change without a new version: texts by key. A stand-in for such a service: it reads them
// from any server, as one JSON object. What was activated once counts until something newer is, also after a start without
// network.
namespace RemoteConfig {
	// Calls back later, with whether settings came. An empty address never brings any. A server that doesn't answer is soon given up.
	void Fetch(const std::string& address, Action<bool> onDone);
	// Lets the settings count that were fetched last.
	void Activate();
	std::optional<std::string> Get(const std::string& key);

	// --- for tests and scripts ---
	// As if exactly these had been fetched and activated.
	void Set(const std::map<std::string, std::string>& values);
}
