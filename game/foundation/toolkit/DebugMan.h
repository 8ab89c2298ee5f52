#pragma once

#include "game/foundation/SingletonPersistent.h"

namespace GlobalQuills {
	// Switches for developers' messages, set where the scene or template places it.
	class DebugMan : public SingletonPersistent<DebugMan> {
	public:
		// Whether NetMan logs what it finds. False when there is no DebugMan.
		static bool Log_NetMan();

	private:
		bool log_NetMan = false;

		COMPONENT(DebugMan, SingletonPersistent<DebugMan>, log_NetMan)
	};
}
