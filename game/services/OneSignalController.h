#pragma once

#include <string>

// The service that sends push messages. The game tells it nothing about the player. Device::onPush tells which message was touched.
class OneSignalController {
public:
	static void DoInit() {}
	static void SendTag(const std::string& /*tag*/, const std::string& /*value*/) {}
};
