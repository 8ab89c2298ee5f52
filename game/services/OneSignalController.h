#pragma once

#include <string>

// The service for push messages. This version of the game sends none, so there is nothing to connect with and nobody to tell
// about the player.
class OneSignalController {
public:
	static void DoInit() {}
	static void SendTag(const std::string& /*tag*/, const std::string& /*value*/) {}
};
