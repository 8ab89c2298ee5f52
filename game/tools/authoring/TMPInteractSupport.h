#pragma once

#include "engine/core/Component.h"

// Brings the touch rules beside it up to date, which still call a kitchen item's animations by their old names.
class TMPInteractSupport : public Component {
public:
	// Of the three upgrades: "lv1_active" becomes "lv1_action" for the touched part, and "lv1_idle" afterwards "lv1_empty".
	void RemoveFood1();

	COMPONENT(TMPInteractSupport, Component)
	OPERATIONS(RemoveFood1)
};
