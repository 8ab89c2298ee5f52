#pragma once

#include "engine/core/Component.h"

// Renames animations in the touch rules beside it, where a kitchen item's skeleton calls them otherwise.
class TMPInteractSupport : public Component {
public:
	// Of the three upgrades: "lv1_active" becomes "lv1_action" for the touched part, and "lv1_idle" afterwards "lv1_empty".
	void RemoveFood1();

	COMPONENT(TMPInteractSupport, Component)
	OPERATIONS(RemoveFood1)
};
