#pragma once

#include "engine/core/Action.h"
#include "game/foundation/Singleton.h"

class Text;

// The map's piggy bank. The map keeps it up to date.
class GemPackBtn : public Singleton<GemPackBtn> {
public:
	Ref<Text> txtQuantity;
	Ref<Node> timeBar;
	Ref<Text> txtTime;
	Ref<Node> gemEffectRect; // "+1", for a moment

	void OnClickGemPackBtn(Action<> onHide);
	// Counts up what the last wins brought.
	void PlayAddEffect();

private:
	Ref<Text> txtAddAmount;

	COMPONENT(GemPackBtn, Singleton<GemPackBtn>, txtQuantity, timeBar, txtTime, gemEffectRect, txtAddAmount)
};
