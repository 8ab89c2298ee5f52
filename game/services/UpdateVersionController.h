#pragma once

#include <string_view>

// Knows which version of the app is the newest, and asks the player to update.
class UpdateVersionController {
public:
	// Opens the popup when there is a newer version.
	static bool NeedUpdateVersion();
	// The new version is later than the old one: 1.10 than 1.4.2, and 1.4.2.0 than 1.4.2. Raises an Error for letters.
	static bool compareString(std::string_view oldVersion, std::string_view newVersion);
};
