#include "game/start/SceneLoadingHandle.h"

#include "engine/core/Scenes.h"
#include "engine/core/Time.h"
#include "engine/device/Ads.h"
#include "engine/drawing/Sprite.h"
#include "game/analytics/FirebaseController.h"
#include "game/analytics/GameAnalyticManager.h"
#include "game/analytics/GamePerformanceManager.h"
#include "game/analytics/GamePosition.h"
#include "game/analytics/TimeMeasure.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/APILevelSupport.h"
#include "game/data/AssetBundleLoader.h"
#include "game/data/DownloadController.h"
#include "game/data/SceneDownloadData.h"
#include "game/data/SceneName.h"
#include "game/economy/UITopbarManager.h"
#include "game/economy/UIUtils.Rewards.h"
#include "game/foundation/DebugUtils.h"
#include "game/level/GameplayManager.h"
#include "game/level/LoadRestaurantManager.h"
#include "game/map/screens/MapController.h"
#include "game/start/SceneCurtain.h"
#include "game/tutorials/TutorialManager.h"
#include "game/ui/popups/Arrivals.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/screens/LoadingController.h"
#include "game/ui/sound/AudioConstant.h"

REGISTER(SceneLoadingHandle)

namespace {
	void Mark(const std::string& step) {
		TimeMeasure::Instance()->LogWithSinceTime(step);
	}

	// The full bar stays in sight while the next scene is built.
	void KeepScreen(float pause) {
		if (SceneDownloadData* screen = SceneDownloadData::Instance()) {
			SceneCurtain::Keep(screen->node, pause);
		}
	}

	void ShowProgress(float part) {
		DownloadController::Instance()->OnSetUIProcess(part, "Loading_Percent");
	}
}

void SceneLoadingHandle::OnStart() {
	Scenes::onLoaded.Add(this, &SceneLoadingHandle::OnSceneLoaded);
}

void SceneLoadingHandle::OnSceneLoaded(std::string sceneName) {
	DebugUtils::Log("OnSceneLoaded : " + sceneName);
	bool isMap = Scenes::GetActiveName() == SceneName::SCENE_MAP;
	GameAnalyticManager::TrackScene(isMap ? GamePosition::SCENE_MAP : GamePosition::SCENE_GAMEPLAY);
}

void SceneLoadingHandle::CheckFirstTimePlayGame(Image* imgProcess, Text* txtProcess, Node* imgRight) {
	Mark("SceneLoadingHandler.CheckFirstTimePlayGame");
	if (APILevelSupport::IsFirstTimePlay()) {
		isFirstTime = true;
		DownloadController::Instance()->OnShowProcess();
		LoadGamePlay(imgProcess, txtProcess, imgRight);
	} else {
		FirebaseController::Instance()->FetchDataAsync();
	}
}

// --- the first level ---

void SceneLoadingHandle::LoadGamePlay(Image*, Text*, Node*) {
	Mark("LoadGamePlay");
	StartRoutine(LoadFirstLevel());
}

Routine SceneLoadingHandle::LoadFirstLevel() {
	GameAnalyticManager::TrackEvent("Load_Config_Start");
	DownloadController::Instance()->ReadDataConfigure();
	GameAnalyticManager::TrackEvent("Load_Config_End");

	const int restaurant = APIItemMapSupport::GetFirstRestTaurant();
	Gameplay::GameplayManager::CurrentRestaurant = restaurant;
	GameAnalyticManager::TrackEvent("Load_Bundle_Start");
	Signal areSoundsRead; // the level also begins when they can't be loaded
	AssetBundleLoader::Instance()->LoadAudioBundleGamePlay(restaurant, areSoundsRead, areSoundsRead);
	co_await areSoundsRead;
	GameAnalyticManager::TrackEvent("Load_Bundle_End");

	GameAnalyticManager::TrackEvent("Load_Gameplay_Start");
	Signal isCommonLoaded;
	AssetBundleLoader::Instance()->LoadAllAssetCommon(isCommonLoaded);
	co_await isCommonLoaded;
	StartRoutine(LoadScene(SceneName::SCENE_BLANK));
	// With isShowGoal, the last value, the level doesn't start by itself: EnterFirstLevel does that.
	Signal isLevelBuilt;
	LoadRestaurantManager::Instance()->LoadGameplay(restaurant, 1, 1, {this, [](float percent) { ShowProgress(percent / 100); }}, isLevelBuilt,
		false, false, nullptr, true);
	co_await isLevelBuilt;
	UITopbarManager::ShowTopbarMap(0);
	IsLoadedGameplay = true;
	co_await EnterFirstLevel();
}

Routine SceneLoadingHandle::EnterFirstLevel() {
	Mark("SceneLoadingHandler.AllowActiveScene");
	co_await Seconds(1);
	KeepScreen(0.2f); // the kitchen is clear when it can be touched
	loadingScene->isAllowed = true;
	isFirstTime = false;
	AudioConstant::SetLocation(LocationAudio::GamePlay);
	GameAnalyticManager::TimeToGameplay = float(Time::real);
	GameAnalyticManager::TrackingTimeFirstOpen();
	GameAnalyticManager::TrackEvent("Load_Gameplay_End");

	co_await Seconds(0.7);
	if (Atlas* splash = Atlas::Get("splash")) {
		splash->Free(); // or pictures that the level shows later, such as its lessons', would leave the memory first
	}
	Gameplay::GameplayManager::Instance()->OnStartGameplay(true);
}

// --- the map ---

void SceneLoadingHandle::AllowActiveScene() {
	if (loadingScene && !isFirstTime) {
		Mark("SceneLoadingHandler.AllowActiveScene");
		loadingScene->isAllowed = true;
	}
}

void SceneLoadingHandle::LoadToSceneMap(bool isAllowActiveScene, Action<> onLoaded) {
	Mark("LoadToSceneMap");
	if (isFirstTime) {
		loaded_gameplay.Stop();
		loaded_gameplay = StartRoutine(AwaitFirstLevel());
	} else {
		StartRoutine(LoadMap(isAllowActiveScene, onLoaded));
	}
}

// The first level comes before the map, and EnterFirstLevel opens it. This only says in the log that somebody waits.
Routine SceneLoadingHandle::AwaitFirstLevel() {
	while (!IsLoadedGameplay) {
		Log::Error("scene not ready");
		co_await RealSeconds(1);
	}
}

Routine SceneLoadingHandle::LoadMap(bool isAllowActiveScene, Action<> onLoaded) {
	co_await LoadScene(SceneName::SCENE_MAP);
	const std::shared_ptr<SceneLoad> map = loadingScene;
	const DownloadController* bar = DownloadController::Instance();
	const int files = bar->GetNumFileDownloadBefore();
	Action<float> show(this, [files](float part) {
		DownloadController::Instance()->OnSetUIProcess(part, files == 0 ? "Loading_Percent" : "Downloading2", files, files);
	});
	Signal isFull;
	tweener = Tween::Value(bar->GetCurrentProcessValue(), 1, 1, show).SetEase(Ease::Linear).OnComplete(isFull);
	co_await isFull;
	if (isAllowActiveScene) {
		Mark("IEOnLoadScene allowSceneActivation = true");
		KeepScreen(0.05f);
		map->isAllowed = true;
	}
	onLoaded();
}

// Holds the scene back once it is there.
Routine SceneLoadingHandle::LoadScene(std::string sceneName) {
	Mark("IEOnLoadScene " + sceneName);
	const std::shared_ptr<SceneLoad> scene = Scenes::LoadOnceAllowed(sceneName);
	loadingScene = scene;
	const int64_t timing = GamePerformanceManager::TrackLoadingSceneByName(sceneName);
	while (scene->GetProgress() < 0.9f) {
		co_await NextFrame();
	}
	GamePerformanceManager::StopTrackLoadingScene(timing);
}

bool SceneLoadingHandle::IsMapBare() {
	return MapController::Instance() && PopupManager::IsNoActivePopup() && !UIUtils::AnyGiftBoxActive()
		&& !Gameplay::TutorialManager::IsLessonShown() && !LoadingController::Instance() && !Ads::IsOpen();
}

bool SceneLoadingHandle::IsMapIdle() {
	return IsMapBare() && !Arrivals::IsHeld();
}

// Where the level was about to open, its loading picture stays until the map is there.
void SceneLoadingHandle::LeaveForMap() {
	isFirstTime = false;
	if (LoadingController* screen = LoadingController::Instance()) {
		screen->LoadNextScene(SceneName::SCENE_MAP);
	} else {
		StartRoutine(OpenMapAfterStart());
	}
}

Routine SceneLoadingHandle::OpenMapAfterStart() {
	co_await Until([] { return AssetBundleLoader::Instance()->IsCommonLoaded(); });
	Scenes::Load(SceneName::SCENE_MAP);
}

void SceneLoadingHandle::RenewMap() {
	StartRoutine(OpenMapAnew());
}

void SceneLoadingHandle::RenewMapOnceIdle() {
	Arrivals::Bring({MapController::Instance().Get(), [this] { RenewMap(); }});
}

Routine SceneLoadingHandle::OpenMapAnew() {
	if (LoadingController::Instance()) { // the map is still coming into sight
		co_await Until([] { return !LoadingController::Instance(); });
	}
	if (!IsMapIdle()) {
		co_return;
	}
	constexpr float CLOSING = 0.25f;
	std::shared_ptr<void> closing = Arrivals::Hold(); // nothing opens by itself any more, but the player can still open something
	Ref<SceneCurtain> curtain = SceneCurtain::Close(CLOSING);
	co_await RealSeconds(CLOSING);
	closing.reset();
	if (IsMapIdle()) {
		Scenes::Load(SceneName::SCENE_MAP);
	} else if (curtain) {
		curtain->Open();
	}
}

// --- nothing calls these yet ---

void SceneLoadingHandle::OnLoadScene(const std::string& sceneName) {
	Scenes::Load(sceneName);
}
