#include "game/tools/playtests/TutorialTests.h"

#include "engine/core/Scenes.h"
#include "game/data/SceneName.h"
#include "game/foundation/Logger.h"
#include "game/tools/playtests/AutomationMaster.h"

namespace TestAutomation {
	REGISTER(TutorialTests)
	REGISTER(SceneMapTutorialTests)
	REGISTER(Tutorial2Tests)
	REGISTER(Tutorial3Tests)

	static constexpr const char* HOLE = "circle1"; // over what the hand shows

	// The next one comes only when the last one was right.
	static Routine FollowHand(int count) {
		for (int i = 0; i < count; i++) {
			co_await AutomationMaster::WaitAndClick(HOLE);
		}
	}

	static Routine StartLevel() {
		co_await AutomationMaster::WaitForObject("UILevelGoal");
		co_await AutomationMaster::WaitAndClick("btnPlay");
	}

	template <class Source>
	static void Finish() {
		Logger::Instance()->Test<Source>("Finish");
	}

	void TutorialTests::OnCreate() {
		AutomationMaster::Instance()->Register("PlayTutorial", [this] { return PlayTutorial(); });
	}

	Routine TutorialTests::PlayTutorial() {
		co_await FollowHand(4); // patty, bun, patty, burger
		Finish<TutorialTests>();
	}

	void SceneMapTutorialTests::OnCreate() {
		AutomationMaster::Instance()->Register("SceneMapTutorial", [this] { return SceneMapTutorial(); });
	}

	Routine SceneMapTutorialTests::SceneMapTutorial() {
		Logger::Instance()->Test<SceneMapTutorialTests>("Wait SceneMap");
		std::function<bool()> isThere = [] { return Scenes::GetActiveName() == SceneName::SCENE_MAP; };
		co_await AutomationMaster::WaitFor(isThere, AutomationMaster::INTERVAL, AutomationMaster::TIMEOUT);
		co_await StartLevel();
		Finish<SceneMapTutorialTests>();
	}

	void Tutorial2Tests::OnCreate() {
		AutomationMaster::Instance()->Register("PlayTutorial2", [this] { return PlayTutorial2(); });
	}

	Routine Tutorial2Tests::PlayTutorial2() {
		co_await FollowHand(3); // fries, fries, their bag
		Finish<Tutorial2Tests>();
	}

	void Tutorial3Tests::OnCreate() {
		AutomationMaster::Instance()->Register("PlayTutorial3", [this] { return PlayTutorial3(); });
	}

	Routine Tutorial3Tests::PlayTutorial3() {
		co_await StartLevel();
		Finish<Tutorial3Tests>();
	}
}
