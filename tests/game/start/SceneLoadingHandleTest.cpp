#include "engine/core/Scenes.h"
#include "game/analytics/FirebaseController.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/DownloadController.h"
#include "game/data/SceneDownloadData.h"
#include "game/data/SceneName.h"
#include "game/foundation/MonoManager.h"
#include "game/level/APIManager.h"
#include "game/level/GameplayManager.h"
#include "game/level/LoadRestaurantManager.h"
#include "game/map/screens/MapController.h"
#include "game/start/SceneLoadingHandle.h"
#include "game/ui/popups/Arrivals.h"
#include "tests/game/data/GameContent.h"
#include "tests/support/LogLines.h"

namespace {
	// The download screen, without its widgets.
	class Screen : public DownloadController {
	public:
		std::vector<std::string> steps;
		float bar = 0.25f;
		std::string words;
		int files = 0;
		void ReadDataConfigure() override { steps.push_back("configure"); }
		void OnCheckToStartGame() override { steps.push_back("check"); }
		void OnSetUIProcess(float percent, const std::string& key, int done, int all, bool) override {
			isBackwards |= percent < bar;
			bar = percent;
			words = key + " " + std::to_string(done) + "/" + std::to_string(all);
		}
		float GetCurrentProcessValue() const override { return bar; }
		int GetNumFileDownloadBefore() const override { return files; }
		bool isBackwards = false;
		COMPONENT(Screen, DownloadController)
	};
	REGISTER(Screen)

	// Keeps what it is asked to build.
	class Builder : public LoadRestaurantManager {
	public:
		std::string level;
		Action<float> onProgress;
		Action<> onFinish;
		void LoadGameplay(int rest, int number, int stage, Action<float> progress, Action<> finish, bool, bool loadScene, const Gameplay::GameplayDataRow*, bool isShowGoal) override {
			EXPECT_TRUE(level.empty());
			EXPECT_FALSE(loadScene);
			EXPECT_TRUE(isShowGoal);
			level = std::to_string(rest) + "/" + std::to_string(number) + "/" + std::to_string(stage);
			onProgress = progress;
			onFinish = finish;
		}
		COMPONENT(Builder, LoadRestaurantManager)
	};
	REGISTER(Builder)

	// The map with nothing on it.
	class EmptyMap : public MapController {
	public:
		static inline int visits = 0;
		COMPONENT(EmptyMap, MapController)

	protected:
		void OnCreate() override {
			Singleton<MapController>::OnCreate();
			visits++;
		}
		void OnEnable() override {}
		void OnStart() override {}
	};
	REGISTER(EmptyMap)

	class SceneLoadingHandleTest : public GameContent {
	protected:
		void SetUp() override {
			GameContent::SetUp();
			Scenes::build = [](const std::string&) { return true; };
			APIItemMapSupport::GetConfigureMap({{.id_map = 4}, {.id_map = 1}});
			Node* node = Node::Create("managers");
			screen = node->Add<Screen>();
			builder = node->Add<Builder>();
			node->Add<FirebaseController>()->SetEnabled(false); // else it would begin the start by itself
			node->Add<QuillBarrow::MonoManager>();
			node->Add<Gameplay::GameplayManager>();
			handle = node->Add<SceneLoadingHandle>();
			Scenes::Load(SceneName::SCENE_DOWNLOAD_DATA);
			Step(2);
		}
		void Wait(double seconds) { Step(int(seconds * 60 + 0.5)); }

		Screen* screen = nullptr;
		Builder* builder = nullptr;
		SceneLoadingHandle* handle = nullptr;
	};
}

TEST_F(SceneLoadingHandleTest, FillsTheBarAndOpensTheMap) {
	struct Case {
		int files;
		const char* words;
	};
	for (Case now : {Case{0, "Loading_Percent 0/0"}, Case{3, "Downloading2 3/3"}}) {
		screen->bar = 0.25f;
		screen->files = now.files;
		Scenes::Load(SceneName::SCENE_DOWNLOAD_DATA);
		Step(2);
		bool isLoaded = false;
		handle->LoadToSceneMap(true, [&] { isLoaded = true; });
		Wait(0.5);
		EXPECT_NEAR(screen->bar, 0.625f, 0.05f);
		EXPECT_EQ(screen->words, now.words);
		EXPECT_EQ(Scenes::GetActiveName(), "DownloadData");
		Wait(0.6);
		EXPECT_EQ(screen->bar, 1);
		EXPECT_TRUE(isLoaded);
		EXPECT_EQ(Scenes::GetActiveName(), "SceneMap");
	}
	EXPECT_FALSE(screen->isBackwards);
}

// It takes a moment to build, and nothing else is seen until it shows.
TEST_F(SceneLoadingHandleTest, KeepsTheFullBarUntilTheMapIsThere) {
	Write("content/resources/Prefabs/UI/SceneCurtain.txt", "SceneCurtain +Canvas +SceneCurtain\n\tcover +CanvasGroup alpha=0\n\t\tpancake\n");
	Node* download = Node::Create("DownloadData");
	download->Add<SceneDownloadData>();
	Ref<Node> bar = Node::Create("bar", download);
	handle->LoadToSceneMap(true);
	Wait(1.1);
	EXPECT_EQ(Scenes::GetActiveName(), "SceneMap");
	ASSERT_TRUE(bar);
	EXPECT_TRUE(bar->IsActiveInTree());
	Wait(1);
	EXPECT_FALSE(bar);
}

TEST_F(SceneLoadingHandleTest, HoldsTheMapUntilItIsAllowed) {
	handle->LoadToSceneMap(false);
	Wait(3);
	EXPECT_EQ(Scenes::GetActiveName(), "DownloadData");
	handle->AllowActiveScene();
	Step(2);
	EXPECT_EQ(Scenes::GetActiveName(), "SceneMap");
}

TEST_F(SceneLoadingHandleTest, KnownPlayersAreNotSentIntoTheFirstLevel) {
	Gameplay::APIManager::SetFinishedTutorial(TutorialEvent::None, 1, 1, 1, true);
	handle->CheckFirstTimePlayGame(nullptr, nullptr, nullptr);
	Wait(2);
	EXPECT_FALSE(handle->isFirstTime);
	EXPECT_EQ(builder->level, "");
}

TEST_F(SceneLoadingHandleTest, NewPlayersStartInTheFirstLevel) {
	LogLines log;
	handle->isFirstTime = true;
	handle->LoadGamePlay(nullptr, nullptr, nullptr); // restaurant 4 has no sounds here: it goes on without
	Wait(0.5);
	EXPECT_EQ(screen->steps, std::vector<std::string>{"configure"});
	EXPECT_EQ(builder->level, "4/1/1");
	EXPECT_EQ(Gameplay::GameplayManager::CurrentRestaurant, 4);
	builder->onProgress(40);
	EXPECT_FLOAT_EQ(screen->bar, 0.4f);

	// The account's choice asks for the map meanwhile.
	handle->LoadToSceneMap(true);
	Wait(1.5);
	EXPECT_EQ(log.Count("scene not ready"), 2u);
	builder->onFinish();
	Wait(0.9);
	EXPECT_EQ(Scenes::GetActiveName(), "DownloadData");
	handle->AllowActiveScene();
	Wait(0.2);
	EXPECT_EQ(Scenes::GetActiveName(), "Blank") << "a second later, however often it was allowed";
	EXPECT_FALSE(handle->isFirstTime);
	Wait(3);
	EXPECT_EQ(Scenes::GetActiveName(), "Blank");
	EXPECT_EQ(log.Count("scene not ready"), 2u);
}

// The very first start leaves out the downloads. They are made up for behind the first map.
TEST_F(SceneLoadingHandleTest, TheFirstMapIsRenewedUnlessThePlayerHasGoneOn) {
	Scenes::build = [](const std::string& scene) {
		if (scene == SceneName::SCENE_MAP) {
			Node::Create("map")->Add<EmptyMap>();
		}
		return true;
	};
	EmptyMap::visits = 0;
	Scenes::Load(SceneName::SCENE_MAP);
	Step(2);
	handle->RenewMap();
	Wait(1);
	EXPECT_EQ(EmptyMap::visits, 2);

	for (double moment : {0.0, 0.1}) { // the second time while the screen is being covered
		handle->RenewMap();
		Wait(moment);
		APIItemMapSupport::isShowingGiftBox = Arrivals::Hold();
		Wait(1);
		APIItemMapSupport::isShowingGiftBox.reset();
	}
	Scenes::Load(SceneName::SCENE_BLANK);
	Step(2);
	handle->RenewMap();
	Wait(1);
	EXPECT_EQ(EmptyMap::visits, 2);
	EXPECT_EQ(Scenes::GetActiveName(), "Blank");
}

// Another month has begun while the map was open, and other things wait to be shown there.
TEST_F(SceneLoadingHandleTest, AnOldMapIsRenewedBeforeAnythingElseComes) {
	Scenes::build = [](const std::string&) {
		Node::Create("map")->Add<EmptyMap>();
		return true;
	};
	EmptyMap::visits = 0;
	Scenes::Load(SceneName::SCENE_MAP);
	Step(2);
	handle->node->Add<Arrivals>();
	auto isMapIdle = std::exchange(Arrivals::isMapIdle, SceneLoadingHandle::IsMapIdle);
	APIItemMapSupport::isShowingGiftBox = Arrivals::Hold();
	handle->RenewMapOnceIdle();
	Arrivals::Bring({MapController::Instance().Get(), [] { APIItemMapSupport::isShowingGiftBox = Arrivals::Hold(); }});
	APIItemMapSupport::isShowingGiftBox.reset();
	Wait(1);
	EXPECT_EQ(EmptyMap::visits, 2);
	APIItemMapSupport::isShowingGiftBox.reset();
	Arrivals::isMapIdle = isMapIdle;
}
