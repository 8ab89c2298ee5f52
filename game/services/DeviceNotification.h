#pragma once

#include <string>

// Reminders that the device shows while nobody plays. When the game goes to the background, all are called off and each feature
// plans its own anew; when it comes back, they are called off again.
class DeviceNotification {
public:
	// Each feature numbers its reminders from one of these on. The device doesn't look at them: the same number twice is two reminders.
	static constexpr int LOLLIPOP_NOTIFICATION_ID = 5000;
	static constexpr int HEART_NOTIFICATION_ID = 6000;
	static constexpr int HEART_INFINITE_NOTIFICATION_ID = 9000;
	static constexpr int DAILY_BONUS_NOTIFICATION = 8000; // and the next numbers for the days after
	static constexpr int HAPPINESS_NOTIFICATION = 10000;
	static constexpr int CONTEST_NOTIFICATION_ID = 2000; // the competitions and the weekly event

	// Plans a reminder for so many seconds from now. Without a title it bears the game's name.
	static void SendNotification(double seconds, const std::string& content, int notificationId, const std::string& title = {});
	static void RegisterNotificationChannel();
	static void CancelAll() { CancelAllNotifications(); }
	// Also those that the device shows already.
	static void CancelAllNotifications();
	// Does nothing, since planning begins with CancelAll.
	static void Cancel(int notificationId) {}
};
