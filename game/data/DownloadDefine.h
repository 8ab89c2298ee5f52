#pragma once

#include "game/data/FileConfigure.h"

// The versions of downloaded files that the device has.
class DownloadDefine {
public:
	// 0 when the file was never downloaded.
	static int GetDownloadedVersion(const std::string& nameKey);
	// The same, but what came with the game counts as 2080500000.
	static int GetFileVersion(const std::string& nameKey);
	// All files of the manifest count as never downloaded.
	static void ClearListFileConfigureVersion();
};
