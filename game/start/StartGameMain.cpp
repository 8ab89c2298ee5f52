#include "game/start/StartGameMain.h"

#include "engine/core/Scenes.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/analytics/FirebaseController.h"
#include "game/data/SceneName.h"
#include "game/start/SplashStage.h"
#include "game/ui/sound/AudioController.h"

REGISTER(StartGameMain)

namespace {
	void Show(Node* node, bool isVisible) {
		if (node) {
			node->SetActive(isVisible);
		}
	}
}

void StartGameMain::OnStart() {
	if (!FirebaseController::Instance()) {
		Log::Info("Analytics start only after the splash: its taps aren't counted");
	}
	Tween::DelayedCall(0.5f, this, &StartGameMain::Init);
}

void StartGameMain::Init() {
	if (!objButtonPlay) {
		return;
	}
	objButtonPlay->SetLocalScale(0);
	Tween::Scale(objButtonPlay, btnPlayScale, 0.5f).SetEase(Ease::OutBack).OnComplete(this, &StartGameMain::OnButtonShown);
}

void StartGameMain::OnButtonShown() {
	Show(objIconLoading, true);
	StartRoutine(LoadNextScene());
}

Routine StartGameMain::LoadNextScene() {
	co_await Seconds(3);
	asyncLoad = Scenes::LoadOnceAllowed(SceneName::SCENE_DOWNLOAD_DATA);
	co_await Until([this] { return asyncLoad->GetProgress() >= 0.9f; });
	OnLoaded();
}

void StartGameMain::OnLoaded() {
	Log::Info("==========> Loading done!");
	Show(objIconLoading, false);
	Show(txtPlay, true);
	if (AudioController* audio = AudioController::Instance()) {
		audio->PlayMusic();
	}
	ShowEffects(true);
	if (stage) {
		stage->BreakDay();
	}
	if (imgFade) {
		Tween::Fade(imgFade, 0, 1).OnComplete(this, &StartGameMain::AllowPlay);
	} else {
		AllowPlay();
	}
}

// Before this, the button doesn't react to fingers at all, so that nobody taps in vain.
void StartGameMain::AllowPlay() {
	isPlay = true;
	if (Button* button = objButtonPlay->Get<Button>()) {
		button->SetInteractable(true);
	}
}

void StartGameMain::_PlayClick() {
	if (!isPlay) {
		return;
	}
	isPlay = false;
	ShowEffects(false);
	if (AudioController* audio = AudioController::Instance()) {
		audio->PlayButtonClickSound();
	}
	Show(objButtonPlay, false);
	Show(objLoading, true);
	if (FirebaseController* analytics = FirebaseController::Instance()) {
		analytics->TrackEvent("play_button_clicked");
	}
	if (stage) {
		stage->OpenDiner();
	}
	StartRoutine(EnterNextScene());
}

// Waits until SplashStage::OpenDiner has closed its curtain, which opens with the next scene.
Routine StartGameMain::EnterNextScene() {
	co_await Seconds(1.5);
	asyncLoad->isAllowed = true;
}

void StartGameMain::ShowEffects(bool isVisible) {
	for (Node* effect : lstEffect) {
		Show(effect, isVisible);
	}
}
