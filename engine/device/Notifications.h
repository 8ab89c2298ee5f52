#pragma once

#include "engine/core/Members.h"
#include "engine/values/DateTime.h"

#include <string>
#include <vector>

// A group of notifications that the player can set up together in the system's settings.
struct NotificationChannel {
	std::string id;
	std::string name;
	std::string description;
	int importance = 3; // 0 none, 2 low, 3 usual, 4 high
	RECORD(id, name, description, importance)
};

// A notice that the device shows at its time, with or without the game.
struct Notification {
	int id = 0; // given by Schedule
	std::string title;
	std::string text;
	std::string smallIcon;
	std::string largeIcon;
	DateTime time; // of the device's clock
	bool isAutoCancel = true; // goes away when touched
	std::string channel;
	RECORD(id, title, text, smallIcon, largeIcon, time, isAutoCancel, channel)
};

// Local notifications. They are kept in the data folder and shown through the desktop and the log when their time comes
// while the game runs. Those that would have come while it was closed count as shown.
namespace Notifications {
	void Register(const NotificationChannel& channel);
	const std::vector<NotificationChannel>& GetChannels();
	// Returns the number by which it can be cancelled.
	int Schedule(Notification notification);
	void Cancel(int id);
	// Cancels all that are still to come.
	void CancelScheduled();
	// Takes those that have come off the screen.
	void ClearShown();

	const std::vector<Notification>& GetScheduled();
	const std::vector<Notification>& GetShown();

	// Shows those whose time has come. Happens by itself, about once a second.
	void Check();
}
