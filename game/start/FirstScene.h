#pragma once

#include "engine/core/Component.h"

// All that the launch scene does: it goes on to the splash.
class FirstScene : public Component {
protected:
	void OnStart() override;

	COMPONENT(FirstScene, Component)
};
