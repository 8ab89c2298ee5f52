#pragma once

#include "game/foundation/SingletonPersistent.h"

namespace Gameplay {
	// Starts a chosen level by itself, in a scene of developers. While there is one, levels don't ask for the player's
	// progress: everything is unlocked and nothing was upgraded.
	class DebugGo : public SingletonPersistent<DebugGo> {
	public:
		int levelCheat = 10; // the level

		COMPONENT(DebugGo, SingletonPersistent<DebugGo>, levelCheat)
	};
}
