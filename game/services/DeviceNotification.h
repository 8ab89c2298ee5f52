#pragma once

#include <string>

// The reminders that the device shows while the game is in the background or closed.
class DeviceNotification {
public:
	// In so many seconds from now. Without a title it has the game's name. Each call makes one, also with an id that was used.
	static void SendNotification(double seconds, const std::string& content, int notificationId, const std::string& title = {});
};
