#pragma once

#include "engine/core/Component.h"
#include "engine/motion/Tween.h"

// Stands on what a level shows at the screen's upper edge: it makes room while the top bar is there.
class TopbarRoom : public Component {
protected:
	void OnEnable() override;
	void OnDisable() override;

private:
	void OnTopbarShown(bool isShown);

	Tween fade;

	COMPONENT(TopbarRoom, Component)
};
