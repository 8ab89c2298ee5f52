#include "engine/core/Scenes.h"
#include "engine/ui/Pointer.h"
#include "engine/values/Clock.h"
#include "game/level/GameplayManager.h"
#include "game/tutorials/TutorialManager.h"

#include <gtest/gtest.h>

namespace {
	// Puts back, after each group of tests, what the whole game shares. A game that a test left in the middle would otherwise
	// upset whichever group comes next, and which one that is changes with every new test.
	class LeaveNothing : public testing::EmptyTestEventListener {
		void OnTestSuiteEnd(const testing::TestSuite&) override {
			Scenes::Clear();
			Scenes::build = nullptr;
			Scenes::Load("");
			Scenes::Step();
			Clock::UseSystem();
			EventSystem::Get().SetEnabled(true);
			using Gameplay::GameplayManager;
			GameplayManager::CurrentRestaurant = 1;
			GameplayManager::CurrentLevel = 1;
			GameplayManager::CurrentClass = 1;
			GameplayManager::IsEndless = false;
			Gameplay::TutorialManager::OnQuitGameplay(); // a lesson would hold back the next game's guests
			Gameplay::TutorialManager::ResetThunderVariables();
			GameplayManager::PauseAllMotions(true, false);
		}
	};

	const bool isListening = [] {
		testing::UnitTest::GetInstance()->listeners().Append(new LeaveNothing);
		return true;
	}();
}
