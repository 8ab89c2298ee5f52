#include "game/level/LevelFile.h"
#include "game/tutorials/TutorialData.h"
#include "game/tutorials/TutorialManager.h"

namespace Gameplay {
	static LevelFile FindFile(int rest) {
		return rest == TutorialManager::ALL_RESTAURANTS ? LevelFile::OfAllRestaurants("Tutorials") : LevelFile::Of(rest, "Tutorials");
	}

	std::string TutorialManager::Filepath(int rest) {
		return FindFile(rest).GetPath();
	}

	std::shared_ptr<TutorialData> TutorialManager::LoadData(int rest) {
		if (data) { // whenever another file is due, Dispose has dropped this one
			return data;
		}
		const LevelFile file = FindFile(rest);
		const std::string missing = (file.isBuiltIn ? "TutorialManager - File not found (res): " : "TutorialManager - File not found: ") + file.GetPath();
		return std::make_shared<TutorialData>(file.Read<TutorialData>(missing,
			[](const TutorialData& lessons) { return !lessons.bubbles.empty() && !lessons.steps.empty(); }));
	}
}
