#pragma once

#include "engine/core/Component.h"

#include <string>

// Notes when the scene that holds it was there for a whole frame.
class TimeMeasureSceneLoaded : public Component {
	std::string SceneName;
	COMPONENT(TimeMeasureSceneLoaded, Component, SceneName)
protected:
	void OnStart() override;

private:
	Routine Measure();
};
