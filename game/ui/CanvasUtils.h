#pragma once

#include "engine/core/Component.h"

// Fits the canvas beside it to screens of any shape, so that a rectangle of 1920 x 1080 always finds room.
class CanvasUtils : public Component {
protected:
	void OnCreate() override;

	COMPONENT(CanvasUtils, Component)
};
