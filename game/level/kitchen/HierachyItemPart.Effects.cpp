/*
 * Changes a part's size for taps, launches and unlocking, through short tweens or a routine that
 * runs frame by frame. Both write the scale of the same node, so the unlock methods stop whatever
 * runs before they set a size, and the touch effects first check for a running tween.
 */
#include "engine/core/Node.h"
#include "engine/core/Time.h"
#include "game/level/GameplayManager.h"
#include "game/level/hud/UIManager.h"
#include "game/level/kitchen/HierachyItemPart.h"
#include "game/ui/effects/Glissa.h"
#include "game/ui/sound/AudioManager.h"

namespace {
	// Full size after 0.4 seconds.
	Routine Grow(Ref<Node> go, Vector3 target) {
		float part = 0;
		// The node is tested again after every wait, so the growth ends quietly if it has gone
		// meanwhile.
		while (go && part < 1) {
			part = std::min(part + 2.5f * Time::delta, 1.0f);
			go->SetLocalScale(target * part);
			co_await NextFrame();
		}
	}
}

// A touched part ducks for a moment. Not one that is still growing: the effect would leave it small.
void HierachyItemPart::PlayClickEffect() {
	if (IsActive() && !Glissa::isTweening(go_s) && !scaleUp_CRT.IsRunning()) {
		Glissa::scale(go_s, scaleEffectVector, 0.05f)->setLoopPingPong(1);
	}
}

bool HierachyItemPart::PlayLaunchEffect() {
	if (!IsActive() || Glissa::isTweening(go_s)) {
		return false;
	}
	Glissa::scale(go_s, go_s->GetLocalScale() * 1.4f, 0.1f)->setEase(GlissaType::pingPong)->setLoopPingPong(1);
	return true;
}

void HierachyItemPart::SetAwaitsUnlockEffect(bool awaits) {
	if (awaits == awaitsUnlockEffect) {
		return;
	}
	awaitsUnlockEffect = awaits;
	scaleUp_CRT.Stop();
	Glissa::cancel(go_s);
	// A cancelled effect may leave any size behind, so the resting scale is restored and not the
	// present one.
	go_s->SetLocalScale(awaits ? Vector3{0, 0, 0} : restScale);
}

void HierachyItemPart::PlayEffectUnlockNew() {
	Gameplay::UIManager::Instance()->ShowUnlockEffect(ServeStartWorldPosition());
	AudioManager::PlaySound("Sound_New_Feature");
	GrowIn();
}

void HierachyItemPart::GrowIn() {
	SetAwaitsUnlockEffect(false);
	// The call above returns early for a part that wasn't waiting, so tween and routine are
	// stopped here as well. Two growths at once would both write the scale.
	Glissa::cancel(go_s);
	scaleUp_CRT.Stop();
	go_s->SetLocalScale(0);
	scaleUp_CRT = Gameplay::GameplayManager::Instance()->StartRoutine(Grow(go_s, restScale));
}
