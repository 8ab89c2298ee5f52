#pragma once

#include "game/ui/popups/SetupAnimationCanvas.h"

// A heart that beats or breaks.
class HeartAnimation : public Nim::Tools::SetupAnimationCanvas {
public:
	void PlayIdle();
	void PlayBroken();

private:
	std::string strIdle;
	std::string strBroken;

	COMPONENT(HeartAnimation, Nim::Tools::SetupAnimationCanvas, strIdle, strBroken)
};
