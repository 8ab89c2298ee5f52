#pragma once

#include "engine/core/Action.h"
#include "game/foundation/Singleton.h"

#include <string>

// Unpacks downloaded archives while the game goes on. The new content takes the old one's place in one step, so the old
// stays if the archive is damaged or the game is killed.
class ExtractFileController : public Singleton<ExtractFileController> {
	COMPONENT(ExtractFileController, Singleton<ExtractFileController>)
public:
	// The archive lies in the folder that it is unpacked into; both are below the data folder. It goes away afterwards.
	// clearPath is a folder whose old content goes, too.
	void StartUnzip(const std::string& fileName, const std::string& folderName, Action<> onFinish, Action<> onFail = {}, const std::string& clearPath = {});
	// Something is being unpacked: what is put beside it now could get lost when the folders are swapped.
	static bool IsUnpacking() { return Instance() && Instance()->isBusy; }

private:
	Routine Unzip(std::string fileName, std::string folderName, Action<> onFinish, Action<> onFail, std::string clearPath);

	bool isBusy = false;
};
