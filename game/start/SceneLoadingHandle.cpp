#include "game/start/SceneLoadingHandle.h"

#include "engine/core/Scenes.h"
#include "engine/core/Time.h"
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
#include "game/foundation/MonoExtensions.h"
#include "game/level/GameplayManager.h"
#include "game/level/LoadRestaurantManager.h"
#include "game/map/screens/MapController.h"
#include "game/start/SceneCurtain.h"
#include "game/tutorials/TutorialManager.h"
#include "game/tutorials/UIFocusHelper.h"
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
	if (!APILevelSupport::IsFirstTimePlay()) {
		FirebaseController::Instance()->FetchDataAsync();
		return;
	}
	isFirstTime = true;
	DownloadController::Instance()->OnShowProcess();
	LoadGamePlay(imgProcess, txtProcess, imgRight);
}

// --- the first level, step by step ---

void SceneLoadingHandle::LoadGamePlay(Image*, Text*, Node*) {
	Mark("LoadGamePlay");
	GameAnalyticManager::TrackEvent("Load_Config_Start");
	DownloadController::Instance()->ReadDataConfigure();
	GameAnalyticManager::TrackEvent("Load_Config_End");

	int restaurant = APIItemMapSupport::GetFirstRestTaurant();
	Gameplay::GameplayManager::CurrentRestaurant = restaurant;
	GameAnalyticManager::TrackEvent("Load_Bundle_Start");
	// The level also begins when its sounds can't be loaded.
	Action<> goOn(this, &SceneLoadingHandle::OnAudioLoaded);
	AssetBundleLoader::Instance()->LoadAudioBundleGamePlay(restaurant, goOn, goOn);
}

void SceneLoadingHandle::OnAudioLoaded() {
	GameAnalyticManager::TrackEvent("Load_Bundle_End");
	GameAnalyticManager::TrackEvent("Load_Gameplay_Start");
	AssetBundleLoader::Instance()->LoadAllAssetCommon({this, &SceneLoadingHandle::OnCommonLoaded});
}

void SceneLoadingHandle::OnCommonLoaded() {
	StartRoutine(IEOnLoadScene(SceneName::SCENE_BLANK, false, {}, false));
	LoadRestaurantManager::Instance()->LoadGameplay(Gameplay::GameplayManager::CurrentRestaurant, 1, 1,
		{this, [](float percent) { ShowProgress(percent / 100); }}, {this, &SceneLoadingHandle::OnGameplayLoaded}, false, false, nullptr, true);
}

void SceneLoadingHandle::OnGameplayLoaded() {
	UITopbarManager::ShowTopbarMap(0);
	IsLoadedGameplay = true;
	AllowActiveScene();
}

void SceneLoadingHandle::AllowActiveScene() {
	Mark("SceneLoadingHandler.AllowActiveScene");
	if (!isFirstTime) {
		if (loadingScene) {
			loadingScene->isAllowed = true;
		}
	} else if (!activation) {
		activation = Tween::DelayedCall(1, this, &SceneLoadingHandle::ActivateFirstLevel);
	}
}

static void BeginFirstLevel() {
	if (Atlas* splash = Atlas::Get("splash")) {
		splash->Free(); // or pictures that the level shows later, such as its lessons', would leave the memory first
	}
	Gameplay::GameplayManager::Instance()->OnStartGameplay(true);
}

void SceneLoadingHandle::ActivateFirstLevel() {
	KeepScreen(0.2f); // the kitchen is clear when it can be touched
	loadingScene->isAllowed = true;
	isFirstTime = false;
	AudioConstant::SetLocation(LocationAudio::GamePlay);
	loaded_gameplay.Stop();
	GameAnalyticManager::TimeToGameplay = float(Time::real);
	GameAnalyticManager::TrackingTimeFirstOpen();
	Tween::DelayedCall(0.7f, {this, [] { BeginFirstLevel(); }});
	GameAnalyticManager::TrackEvent("Load_Gameplay_End");
}

// --- the map ---

void SceneLoadingHandle::LoadToSceneMap(bool isAllowActiveScene, Action<> onLoaded) {
	Mark("LoadToSceneMap");
	if (!isFirstTime) {
		StartRoutine(IEOnLoadScene(SceneName::SCENE_MAP, isAllowActiveScene, onLoaded, true));
		return;
	}
	loaded_gameplay.Stop();
	loaded_gameplay = MonoExtensions::InvokeRepeatingSafe(this, &SceneLoadingHandle::CheckGameplayLoaded, 0, 1);
}

void SceneLoadingHandle::CheckGameplayLoaded() {
	if (!IsLoadedGameplay) {
		Log::Error("scene not ready");
		return;
	}
	IsLoadedGameplay = false;
	AllowActiveScene();
}

bool SceneLoadingHandle::IsMapBare() {
	return MapController::Instance() && PopupManager::IsNoActivePopup() && !UIUtils::AnyGiftBoxActive() && !UIFocusHelper::IsActiveFocus()
		&& !Gameplay::TutorialManager::IsBubbleActive() && !LoadingController::Instance();
}

bool SceneLoadingHandle::IsMapIdle() {
	const SceneLoadingHandle* handle = Instance();
	return IsMapBare() && !(handle && handle->isMapClosing) && !MapController::Instance()->isPlayAnimUnlockRest
		&& !APIItemMapSupport::isShowingGiftBox && !APIItemMapSupport::isRunFxAddKey && UITopbarManager::canTouchTopBar;
}

void SceneLoadingHandle::OpenMap() {
	StartRoutine(OpenMapAfterStart());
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
	isMapClosing = true; // until the curtain is closed, nothing opens by itself, but the player can still open something
	Ref<SceneCurtain> curtain = SceneCurtain::Close(CLOSING);
	co_await RealSeconds(CLOSING);
	isMapClosing = false;
	if (IsMapIdle()) {
		Scenes::Load(SceneName::SCENE_MAP);
	} else if (curtain) {
		curtain->Open();
	}
}

Routine SceneLoadingHandle::IEOnLoadScene(std::string sceneName, bool isAllowActiveScene, Action<> onLoaded, bool showsProgress) {
	Mark("IEOnLoadScene " + sceneName);
	auto scene = Scenes::LoadInBackground(sceneName);
	scene->isAllowed = false;
	loadingScene = scene;
	int64_t timing = GamePerformanceManager::TrackLoadingSceneByName(sceneName);
	while (scene->GetProgress() < 0.9f) {
		co_await NextFrame();
	}
	GamePerformanceManager::StopTrackLoadingScene(timing);
	if (!showsProgress) {
		co_return;
	}

	DownloadController* download = DownloadController::Instance();
	int files = download->GetNumFileDownloadBefore();
	Action<float> show(this, [files](float part) {
		if (files == 0) {
			ShowProgress(part);
		} else {
			DownloadController::Instance()->OnSetUIProcess(part, "Downloading2", files, files);
		}
	});
	tweener = Tween::Value(download->GetCurrentProcessValue(), 1, 1, show).SetEase(Ease::Linear);
	tweener.OnComplete({this, [scene, isAllowActiveScene, onLoaded] {
		if (isAllowActiveScene) {
			Mark("IEOnLoadScene allowSceneActivation = true");
			KeepScreen(0.05f);
			scene->isAllowed = true;
		}
		onLoaded();
	}});
}

// --- nothing calls these yet ---

void SceneLoadingHandle::OnLoadScene(const std::string& sceneName) {
	Scenes::Load(sceneName);
}
