#include "game/data/SceneName.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/screens/LoadingController.h"
#include "tests/support/TestPopups.h"

#include <gtest/gtest.h>

namespace {
	class LoadingControllerTest : public testing::Test {
	protected:
		LoadingControllerTest() {
			Scenes::build = [](const std::string&) { return true; };
			popups.Use(UIConstants::UILoadingScene);
			// What the screens are made under lives on.
			PopupManager::GetUICanvas()->node->GetRoot()->SurviveSceneChange();
		}
		~LoadingControllerTest() override {
			Scenes::Load("");
			Scenes::Step();
			Scenes::build = nullptr;
		}
		void Wait(double seconds) {
			for (int i = 0; i < seconds * 60; i++) {
				popups.Step();
				Scenes::Step();
			}
		}

		TestPopups popups;
		int timesDone = 0;
	};
}

TEST_F(LoadingControllerTest, CoversTheWayToTheMap) {
	PopupManager::CreatLoadingScene(SceneName::SCENE_MAP, [this] { timesDone++; });
	EXPECT_FALSE(popups.Find("tipRoot"));
	Wait(0.5);
	EXPECT_NE(Scenes::GetActiveName(), SceneName::SCENE_MAP);
	Wait(0.2);
	EXPECT_EQ(Scenes::GetActiveName(), SceneName::SCENE_MAP);
	EXPECT_TRUE(LoadingController::Instance());
	Wait(0.4);
	EXPECT_FALSE(LoadingController::Instance());
	EXPECT_EQ(timesDone, 1);
}

TEST_F(LoadingControllerTest, WaitsForTheLevelToBeBuilt) {
	bool isBuilding = false;
	PopupManager::CreatLoadingGamePlay([&] { isBuilding = true; }, [this] { timesDone += 10; });
	EXPECT_FALSE(isBuilding) << "first the player sees the screen";
	ASSERT_TRUE(popups.Find("txtTips"));
	EXPECT_NE(popups.Find("txtTips")->Get<Text>()->GetText(), "");
	Wait(5);
	EXPECT_TRUE(isBuilding);
	EXPECT_NE(Scenes::GetActiveName(), SceneName::SCENE_BLANK);
	LoadingController::Instance()->AllowActiveScene([this] { timesDone++; });
	Wait(1.1);
	EXPECT_EQ(Scenes::GetActiveName(), SceneName::SCENE_BLANK);
	EXPECT_EQ(timesDone, 1);
}

TEST_F(LoadingControllerTest, NothingHappensWithoutThePopupsCanvas) {
	PopupManager::GetUICanvas()->node->GetRoot()->Destroy();
	popups.Step();
	PopupManager::CreatLoadingScene(SceneName::SCENE_MAP, [this] { timesDone++; });
	PopupManager::CreatLoadingGamePlay([this] { timesDone++; });
	Wait(2);
	EXPECT_EQ(timesDone, 0);
	EXPECT_NE(Scenes::GetActiveName(), SceneName::SCENE_MAP);
}
