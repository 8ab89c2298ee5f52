#pragma once

#include <string>

// Remaining seconds as texts.
namespace CountDownTimeUtil {
	// As on the map's buttons: "2d 5h", "24:59:59"; empty when the time is over.
	std::string GetTimeEvent(int seconds);
	std::string GetTimeEvent2(int seconds);

	// --- nothing calls these yet ---
	// "01d:05h", "05h:30", "30m:15", "15s"
	std::string GetTimeString(int seconds);
	// "01d:05h", "05h:30", "30:15", "00:15"
	std::string GetTimerHeart(int seconds);
}
