#include "game/start/SplashStage.h"

#include "engine/core/Node.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UICamera.h"
#include "game/start/SceneCurtain.h"
#include "game/start/SplashGuest.h"
#include "game/ui/sound/AudioController.h"

#include <algorithm>

REGISTER(SplashStage)

void SplashStage::OnEnable() {
	Fit();
}

void SplashStage::OnStart() {
	if (AudioController* audio = AudioController::Instance()) {
		audio->PlayNightSound();
	}
}

void SplashStage::OnResize() {
	Fit();
}

// The street is 1920 wide and 1080 high at least, so tall screens fill their width and wide ones their height.
void SplashStage::Fit() {
	Canvas* canvas = node->Get<Canvas>();
	if (!canvas) {
		return;
	}
	Vector2 screen = UICamera::GetScreenSize();
	canvas->SetMatch(screen.x * 9 < screen.y * 16 ? 0 : 1);
	if (logo) { // grows into a taller sky
		logo->SetLocalScale(std::clamp(node->GetSize().y / 1080, 1.f, 1.3f));
	}
}

void SplashStage::BreakDay() {
	for (CanvasGroup* part : night) {
		Tween::Fade(part, 0, 1);
	}
	CheerAll(0.12f);
}

void SplashStage::OpenDiner() {
	for (Node* door : {doorLeft.Get(), doorRight.Get()}) {
		if (door) {
			Tween::Scale(door, {door->GetLocalScale().x * 0.2f, 1, 1}, 0.6f).SetEase(Ease::InOutQuad);
		}
	}
	CheerAll(0.05f);
	float growth = 1.2f;
	for (Node* depth : depths) {
		if (depth) {
			Tween::Scale(depth, growth, 1.6f).SetEase(Ease::InQuad);
		}
		growth += 0.12f;
	}
	// Closed just before StartGameMain::EnterNextScene changes the scene.
	Tween::DelayedCall(1.05f, [] { SceneCurtain::Close(0.4f); });
}

void SplashStage::CheerAll(float pause) {
	float delay = 0;
	for (SplashGuest* guest : node->GetAllBelow<SplashGuest>()) {
		Tween::DelayedCall(delay, guest, &SplashGuest::Cheer);
		delay += pause;
	}
}
