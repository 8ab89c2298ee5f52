#pragma once

#include "engine/core/Component.h"

// Beats, and later shows a hand, when the player doesn't notice that it asks for a tap.
class TutorialBubbleArrowEffect : public Component {
protected:
	void OnEnable() override;
	void OnUpdate() override;
	void OnDisable() override { EndEffectAndReset(); }

private:
	static constexpr double START_EFFECT_TIME = 3; // seconds
	static constexpr double START_EFFECT_HAND_TIME = 5;

	void StartEffect();
	void EndEffectAndReset();

	double timeStartEnable = 0;
	bool startedEffect = false;
	Ref<Node> spineHandGo;

	COMPONENT(TutorialBubbleArrowEffect, Component, spineHandGo)
};
