#include "game/tutorials/VainTouches.h"

#include "engine/core/OfRun.h"
#include "engine/core/Time.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Pointer.h"
#include "game/level/GameplayManager.h"
#include "game/tutorials/TutorialManager.h"
#include "game/tutorials/TutorialMapManager.h"
#include "game/tutorials/UIFocusHelper.h"

static constexpr int PATIENCE = 20;       // touches
static constexpr double LONGEST_WAIT = 8; // seconds: what a lesson may take by itself, such as cooking

static OfRun<int> count;
static OfRun<double> since;

static void EndLesson() {
	Log::Warning("A lesson led nowhere");
	if (Gameplay::TutorialManager::HasTutorial) {
		Gameplay::TutorialManager::GiveUp();
	} else {
		TutorialMapManager::HideTut();
		UIFocusHelper::HideForcus();
	}
}

static void Count(const PointerEvent&) {
	// Touches only count while the cover or a lesson keeps them from the game. In a popup over the level they aren't in vain.
	const Gameplay::GameplayManager* level = Gameplay::GameplayManager::Instance();
	bool isHeldUp = Gameplay::TutorialManager::IsKitchenDeaf() && !(level && level->IsShowingGameplayPopup());
	if (!UIFocusHelper::IsActiveFocus() && !isHeldUp) {
		return;
	}
	if (++count >= PATIENCE && Time::real - since > LONGEST_WAIT) {
		VainTouches::Forget();
		Tween::DelayedCall(0, EndLesson); // not while the touch is on its way
	}
}

void VainTouches::Forget() {
	Pointer::onDown.Remove(Count);
	Pointer::onDown.Add(Count);
	count = 0;
	since = Time::real;
}
