#pragma once

#include "engine/core/Component.h"

// Fits the canvas beside it to screens of any shape, so that a picture of 1920 x 1080 always covers it whole.
class CanvasUtils : public Component {
protected:
	void OnCreate() override;

	COMPONENT(CanvasUtils, Component)
};
