#include "game/foundation/ExceptionMan.h"
#include "game/foundation/Utilities.Files.h"
#include "game/level/LoadRestaurantManager.h"
#include "game/level/TovixUtilities.h"
#include "game/tutorials/TutorialData.h"
#include "game/tutorials/TutorialManager.h"

namespace Gameplay {
	static constexpr int GENERAL = -1;

	static bool IsBuiltIn(int rest) {
		return !(rest == GENERAL ? LoadRestaurantManager::LoadResourceFromLocal_General() : LoadRestaurantManager::LoadResourceFromLocal(rest));
	}

	std::string TutorialManager::Filepath(int rest) {
		bool isBuiltIn = IsBuiltIn(rest);
		std::string folder = rest == GENERAL ? TovixUtilities::GetGeneralFolderPath(true, isBuiltIn) : TovixUtilities::GetRestaurantFolderPath(rest, true, isBuiltIn);
		return folder + "Tutorials" + (isBuiltIn ? "" : TovixUtilities::DATA_EXTENSION);
	}

	std::shared_ptr<TutorialData> TutorialManager::LoadData(int rest) {
		if (data) {
			return data;
		}
		bool isBuiltIn = IsBuiltIn(rest);
		std::string path = Filepath(rest);
		std::optional<std::string> text = TovixUtilities::ReadDataFile(path, isBuiltIn);
		if (!text) {
			throw GlobalQuills::ExceptionMan::GetException((isBuiltIn ? "TutorialManager - File not found (res): " : "TutorialManager - File not found: ") + path);
		}
		std::string error;
		auto read = QuillBarrow::Utilities::SafeJsonDeserializeObject<TutorialData>(*text, [&error](const std::string& failure) { error = failure; });
		if (!read || read->bubbles.empty() || read->steps.empty()) {
			throw GlobalQuills::ExceptionMan::GetException_DeseriError(*text, path, error);
		}
		return std::make_shared<TutorialData>(std::move(*read));
	}
}
