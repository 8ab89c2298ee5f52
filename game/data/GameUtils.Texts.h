#pragma once

#include "engine/values/DateTime.h"

#include <string>

// Times and numbers as texts, and what players may type. These texts are the same in every language.
namespace GameUtils {
	// Puts the time into the places of a format: %dd days, %hh hours, %mm minutes, %ss seconds, %ms milliseconds; with one
	// letter they have no leading 0. GetTimeString("%hh:%mm:%ss", 3725) is "01:02:05". Without a larger unit in the format
	// a unit counts on: "%ss" of 180 is "180". %ms needs a format with %mm.
	std::string GetTimeString(const std::string& format, int seconds);
	// "1h 2m 5s". Units that are 0 are left out, but not the blanks between them.
	std::string GetTimeString(int numberSeconds);
	// The two largest units that matter: "01d 05h", "02m 30s"; empty below 1 s.
	std::string GetTimeString2(int seconds);
	std::string GetTimeStringByTimeSpan(TimeSpan time);
	// For the map's buttons: "2d 5h" or "24:59:59"; empty when the time is over.
	std::string GetTimeStringMapBtn(int seconds);
	std::string GetTimeStringMapBtn(const std::string& format, int seconds);

	// "3 days ago", by the server's clock.
	std::string TimeAgo2(DateTime time);

	// Names and messages have none of these: emoji and other symbols, line breaks, invisible characters.
	std::string RemoveEmoji(const std::string& text);
	// For what others will read: emoji that no font of the game has go, since they would be empty boxes. So do invisible characters,
	// some of which make a text run backwards.
	std::string RemoveBoxes(const std::string& text, bool keepsLines = false);
	// Anything but letters, digits and white space.
	bool HasSpecialChars(const std::string& text);

	// --- nothing calls these yet ---
	// GetTimeStringByTimeSpan with dots: "01d. 05h."
	std::string GetTimeStringByTimeSpan2(TimeSpan time);
	// "3 days ago", by the device's clock.
	std::string TimeAgo(DateTime time);
}
