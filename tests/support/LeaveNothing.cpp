#include "engine/core/Scenes.h"
#include "engine/device/Ads.h"
#include "engine/device/Analytics.h"
#include "engine/device/App.h"
#include "engine/device/Device.h"
#include "engine/device/TrackingConsent.h"
#include "engine/sound/Audio.h"
#include "engine/storage/Files.h"
#include "game/level/ConfigsManager.h"
#include "game/level/GameplayDataManager.h"
#include "game/level/GameplayManager.h"
#include "game/tutorials/TutorialManager.h"
#include "game/tutorials/TutorialMapManager.h"
#include "game/upgrades/TableUpgrade.h"

#include <gtest/gtest.h>

namespace {
	// Puts back, after each group of tests, what the whole game shares. A game that a test left in the middle would otherwise
	// upset whichever group comes next, and which one that is changes with every new test.
	class LeaveNothing : public testing::EmptyTestEventListener {
		void OnTestSuiteEnd(const testing::TestSuite&) override {
			App::Close();
			Scenes::Load("");
			Scenes::Step();
			Files::SetData("");
			Files::SetContent("");
			Device::Forget();
			Ads::Forget();
			Analytics::Clear();
			TrackingConsent::Set(TrackingAnswer::NotDetermined);
			Audio::SetVolume(1);
			Audio::ClearPlayed();
			using Gameplay::GameplayManager;
			GameplayManager::CurrentRestaurant = 1;
			GameplayManager::CurrentLevel = 1;
			GameplayManager::CurrentClass = 1;
			GameplayManager::IsEndless = false;
			Gameplay::TutorialManager::OnQuitGameplay(); // a lesson would hold back the next game's guests
			Gameplay::TutorialManager::ResetThunderVariables();
			GameplayManager::PauseAllMotions(true, false);
			Gameplay::GameplayDataManager::Instance()->SetCurrentRows({}, {});
			Gameplay::GameplayDataManager::Instance()->Dispose(-1);
			Gameplay::ConfigsManager::Instance()->Reset(-1);
			TableUpgrade::ClearAllDictData();
			TutorialMapManager::ListTutorial.clear();
			TutorialMapManager::currentTut = nullptr;
		}
	};

	const bool isListening = [] {
		testing::UnitTest::GetInstance()->listeners().Append(new LeaveNothing);
		return true;
	}();
}
