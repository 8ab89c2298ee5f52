#include "game/data/ExtractFileController.h"

#include "engine/storage/Files.h"
#include "engine/storage/Zip.h"
#include "game/data/DownloadPaths.h"

REGISTER(ExtractFileController)

void ExtractFileController::StartUnzip(const std::string& fileName, const std::string& folderName, Action<> onFinish, Action<> onFail, const std::string& clearPath) {
	StartRoutine(Unzip(fileName, folderName, onFinish, onFail, clearPath));
}

// Why the archive can't be unpacked into its folder; empty when it can.
static std::string FindProblem(const std::string& archive, const std::string& folderName) {
	try {
		for (const Zip::Member& member : Zip::List(archive)) {
			if (!DownloadPaths::GetPathBelowData(Files::Join(folderName, member.name))) {
				return archive + " would touch \"" + member.name + "\"";
			}
		}
		return {};
	} catch (const std::exception& error) {
		return error.what();
	}
}

Routine ExtractFileController::Unzip(std::string fileName, std::string folderName, Action<> onFinish, Action<> onFail, std::string clearPath) {
	co_await EndOfFrame();
	// One after the other: two archives that are unpacked into the same folder at once would lose each other's content.
	co_await Until([this] { return !isBusy; });
	isBusy = true;
	std::optional<std::string> archive = DownloadPaths::GetPath({.name_file = fileName, .save_path = folderName});
	std::optional<std::string> clear = clearPath.empty() ? "" : DownloadPaths::GetPathBelowData(clearPath);
	std::string problem = "\"" + fileName + "\" would touch what it may not";
	if (archive && clear) {
		problem = FindProblem(*archive, folderName);
	}
	if (problem.empty()) {
		auto unpacking = Zip::ExtractInBackground(*archive, Files::Folder(*archive), {.clear = *clear});
		co_await unpacking;
		problem = unpacking->Error();
	}
	if (archive) {
		// A damaged one goes too: the next try brings a new one.
		Guard("unzip", [&] { Files::Delete(*archive); });
	}
	isBusy = false;
	if (problem.empty()) {
		onFinish();
	} else {
		Log::Error("unzip error " + problem);
		onFail();
	}
}
