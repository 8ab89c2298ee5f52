#pragma once

#include "game/foundation/Singleton.h"

// Shows on a popup what the player would lose with the level: the golden box, the streak, an ingredient.
class GoldenBoxController : public Singleton<GoldenBoxController> {
	COMPONENT(GoldenBoxController, Singleton<GoldenBoxController>)
public:
	// False when there is nothing to lose, and from the second time on.
	bool CheckShowWarning();
};
