#pragma once

#include "engine/core/Action.h"
#include "engine/motion/Tween.h"
#include "game/foundation/Singleton.h"

class Text;

// The map's piggy bank: what is in it, and how long it waits once it is full.
class GemPackBtn : public Singleton<GemPackBtn> {
public:
	// Also empties a full bank that has waited too long.
	void Refresh();
	void OnClickGemPackBtn(Action<> onHide = {});

protected:
	void OnStart() override;

private:
	// Counts up what the last win brought.
	void PlayAddEffect();

	Ref<Text> txtQuantity;
	Ref<Node> timeBar;
	Ref<Text> txtTime;
	Ref<Node> gemEffectRect; // "+1", for a moment
	Ref<Text> txtAddAmount;
	Tween counting;

	COMPONENT(GemPackBtn, Singleton<GemPackBtn>, txtQuantity, timeBar, txtTime, gemEffectRect, txtAddAmount)
};
