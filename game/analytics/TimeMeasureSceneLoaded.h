#pragma once

#include "engine/core/Component.h"

#include <string>

// Notes when its scene has been built and shown for one frame.
class TimeMeasureSceneLoaded : public Component {
	std::string SceneName;
	COMPONENT(TimeMeasureSceneLoaded, Component, SceneName)
protected:
	void OnStart() override;

private:
	Routine Measure();
};
