#pragma once

#include "engine/core/Members.h"
#include "engine/core/OfRun.h"

#include <string>
#include <string_view>

// The newest version of the app, from the downloaded file "table_update_version.json".
struct UpdateVersionConfigure {
	std::string version = "1.0";
	std::string content = "New version"; // shown as it is
	std::string force_update = "NO";     // "YES": the game can't go on without it
	RECORD(version, content, force_update)
};

// Knows which version of the app is the newest, and asks the player to update.
class UpdateVersionController {
public:
	static inline OfRun<UpdateVersionConfigure> UpdateConfigure;

	// Reads the file anew.
	static void ParseVersionConfigure();
	// When there is a newer version, it opens the popup, which later leads to the map. Only while the game starts: nobody is taken out of
	// a level for it.
	static bool NeedUpdateVersion();
	// The new version is later than the old one: 1.10 than 1.4.2, and 1.4.2.0 than 1.4.2. Raises an Error for letters.
	static bool compareString(std::string_view oldVersion, std::string_view newVersion);
};
