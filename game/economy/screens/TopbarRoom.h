#pragma once

#include "engine/core/Component.h"
#include "engine/motion/Tween.h"

// Stands on what a level, the map or a popup shows at the screen's upper edge, and hides it while the top bar takes that place.
class TopbarRoom : public Component {
protected:
	void OnEnable() override;
	void OnDisable() override;

private:
	void OnTopbarShown();
	bool IsNeeded() const;

	bool isOnMap = false; // a part of the map, which hides only while the bar stands in the screen's corners
	bool isLeft = false;  // on the left, where it hides only while the bar shows hearts or coins
	Tween fade;

	COMPONENT(TopbarRoom, Component, isOnMap, isLeft)
};
