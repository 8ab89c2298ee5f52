#pragma once

#include "engine/core/Component.h"
#include "engine/motion/Tween.h"

// Stands on what a level, the map or a popup shows at the screen's upper edge: it makes room while the top bar is there.
class TopbarRoom : public Component {
protected:
	void OnEnable() override;
	void OnDisable() override;

private:
	void OnTopbarShown();
	bool IsNeeded() const;

	bool isOnMap = false; // where the bar needs this room only while it stands in the screen's corners
	bool isLeft = false;  // where the bar needs this room only while it shows hearts or coins
	Tween fade;

	COMPONENT(TopbarRoom, Component, isOnMap, isLeft)
};
