#pragma once

#include "game/data/FileConfigure.h"

#include <optional>
#include <string>

// Where downloads may put their files: into the data folder, but not over what the game keeps there itself. And where archives
// lie that came with the game.
namespace DownloadPaths {
	inline constexpr const char* INCOMING_FOLDER = "incoming"; // where they arrive
	// What begins like this in the data folder isn't for downloads.
	inline constexpr const char* OWN_FILES[] = {
		"preferences.db", "device_id", "secrets.key", "social_network", "notifications.json", "remote_config.json", "utc_config.json", INCOMING_FOLDER,
	};

	// Where the entry's file lies. Nothing when that isn't inside the data folder, or belongs to the game itself.
	std::optional<std::string> GetPath(const FileConfigure& file);
	// The same for a file or folder that an entry or an archive names: never the data folder itself.
	std::optional<std::string> GetPathBelowData(const std::string& path);
	// The archive that came with the game, if that is what the entry names in place of an address: without "://". It never leads to
	// other files of the device, whatever the entry says.
	std::optional<std::string> GetOwnArchive(const FileConfigure& file);
}
