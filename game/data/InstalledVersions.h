#pragma once

#include <string>

// Which version of each downloaded file the device has, by its key in the manifest: "GameConfigure", "BundleRes4".
namespace InstalledVersions {
	// 0 when the file was never downloaded.
	int GetDownloadedVersion(const std::string& nameKey);
	// The same, but 2080500000, the version of what came with the game, when the file was never downloaded.
	int GetFileVersion(const std::string& nameKey);
	// 0 makes the next start fetch it anew.
	void SetKeyDownloadFile(const std::string& keyName, int version);
}
