#pragma once

#include "engine/core/Component.h"

class CanvasGroup;

// Lets the result of a level without end appear: its panel, then its title and its buttons, one after the other.
class EffectGameLoseEvent : public Component {
public:
	void StartAnimation();

protected:
	void OnEnable() override { StartAnimation(); }

private:
	Ref<Node> objCongrat;
	Ref<Node> objPanelMid;
	Ref<Node> btnGreat;
	Ref<Node> btnRetry;
	Ref<CanvasGroup> canvasGroup;

	COMPONENT(EffectGameLoseEvent, Component, objCongrat, objPanelMid, btnGreat, btnRetry, canvasGroup)
};
