#pragma once

#include <string>

// The service that sends push messages. It asks for nothing here: the device tells which message the player has touched, and
// nobody is told about the player.
class OneSignalController {
public:
	static void DoInit() {}
	static void SendTag(const std::string& /*tag*/, const std::string& /*value*/) {}
};
