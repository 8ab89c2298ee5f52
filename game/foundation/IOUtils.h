#pragma once

#include <string>
#include <string_view>

class Sprite;

// The cache of downloaded pictures. Bytes are held in strings; what fails raises an Error.
namespace IOUtils {
	// The folder with the players' portraits.
	std::string USER_PROFILE_AVATAR();

	// Replaces a file of that name. The name may come from outside: one that leads out of the folder raises an Error.
	void SaveCache(const std::string& folderPath, const std::string& fileName, std::string_view bytes);
	// The picture's pivot is in its middle. Null, and a line in the log, when the file is no picture.
	Sprite* LoadSpriteFromCache(const std::string& filePath);
	Sprite* CreateSpriteFromBytes(std::string_view bytes);
	// Deletes the files directly in the folder that are 4 days old. Never raises an Error.
	void ClearCacheFiles(const std::string& folderPath);

	// --- nothing calls these yet ---
	// The bytes of a file.
	std::string LoadCache(const std::string& filePath);
	// Deletes it with everything in it.
	void DeleteFolder(const std::string& path);
}
