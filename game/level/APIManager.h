#pragma once

#include "game/tutorials/TutorialEvent.h"

namespace Gameplay {
	// What the rest of the game may ask of a level.
	class APIManager {
	public:
		// With a trigger: that step is done. Without one: all tutorials of the restaurant up to this level and stage are done,
		// or only those of exactly this level. Numbers below 1 mean the current ones.
		static bool IsFinishedTutorial(TutorialEvent trigger, int rest, int level, int stage);
		static void SetFinishedTutorial(TutorialEvent trigger, int rest, int level, int stage, bool setPreviousLevels);
	};
}
