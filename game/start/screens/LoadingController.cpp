#include "game/ui/screens/LoadingController.h"

#include "engine/core/Scenes.h"
#include "engine/core/Time.h"
#include "engine/drawing/Texture.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "engine/values/Random.h"
#include "game/analytics/GamePerformanceManager.h"
#include "game/data/SceneName.h"
#include "game/economy/UITopbarManager.h"
#include "game/level/LevelKind.h"
#include "game/map/screens/WorldMapItem.h"
#include "game/ui/texts/I18nExtension.h"

REGISTER(LoadingController)

// A popup that was open may have put the top bar above everything.
void LoadingController::OnCreate() {
	Base::OnCreate();
	UITopbarManager::HideTopbarMap();
}

void LoadingController::LoadNextScene(const std::string& sceneName, Action<> onHideLoadingCallBack, bool isAllowActiveScene) {
	if (async) {
		async->isAllowed = true; // the scene that this screen was to lead to before, or it would hold up this one
	}
	StartRoutine(ChangePictures(sceneName));
	StartRoutine(Load(sceneName, std::move(onHideLoadingCallBack), isAllowActiveScene));
}

// Once this screen has appeared, nobody sees the scene any more that is about to end. It isn't drawn from then on, and its pictures
// make room for those of the next one. A level reads its own when it is set up.
Routine LoadingController::ChangePictures(std::string nextScene) {
	co_await RealSeconds(0.15f);
	for (Node* root : Scenes::GetActive()->roots) {
		if (auto* canvas = root->Get<Canvas>()) {
			canvas->SetEnabled(false);
		}
	}
	Texture::LetGo();
	if (nextScene == SceneName::SCENE_MAP) {
		co_await NextFrame(); // what is still drawn has been used again by then, and doesn't go to make room
		WorldMapItem::ReadPictures(GetPageAfterLevel());
	}
}

Routine LoadingController::Load(std::string sceneName, Action<> onHideLoadingCallBack, bool isAllowActiveScene) {
	async = Scenes::LoadOnceAllowed(sceneName);
	int64_t timing = GamePerformanceManager::TrackLoadingSceneByName(sceneName);
	co_await Until([this] { return async->GetProgress() >= 0.9f; });
	if (isAllowActiveScene) {
		AllowActiveScene(onHideLoadingCallBack);
	}
	GamePerformanceManager::StopTrackLoadingScene(timing);
}

void LoadingController::AllowActiveScene(Action<> onHideCallBack) {
	StartRoutine(Leave(std::move(onHideCallBack)));
}

Routine LoadingController::Leave(Action<> onHideCallBack) {
	co_await RealSeconds(0.6f);
	if (async) {
		async->isAllowed = true;
	}
	co_await RealSeconds(0.15f);
	if (Scenes::GetActiveName() == SceneName::SCENE_MAP) {
		Texture::LetGo(); // the level could be seen until the map came
	}
	Tween::Fade(node->Get<CanvasGroup>(), 0, 0.25f).SetRealTime();
	co_await RealSeconds(0.25f);
	node->Destroy();
	onHideCallBack();
}

bool LoadingController::IsWaiting() {
	LoadingController* screen = Instance();
	return screen && screen->async && !screen->async->IsDone();
}

void LoadingController::ShowTips(bool active) {
	tipRoot->SetActive(active);
	if (!active) {
		return;
	}
	int number = Random::Range(1, 40);
	I18nExtension::SetTextI18n(txtTips, GetTip(number > 31 ? number + 4 : number)); // 32 to 35 are only for beginners, who also get 31: see TipLoading
}

std::string LoadingController::GetTip(int number) {
	return "LoadingTip/tip_" + (number == 6 ? "6_InstantCook" : std::to_string(number));
}
