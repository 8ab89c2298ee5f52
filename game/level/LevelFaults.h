#pragma once

#include "engine/core/Action.h"

#include <string>

namespace Gameplay {
	// Tells testers of faults in the levels' data, on a panel that connects itself while it is there. Without the panel nothing
	// is checked: players may still get through a faulty level.
	class LevelFaults {
	public:
		static inline Action<const std::string&> show;
		static inline Action<> clear; // another level begins

		static bool AreWatched() { return show && !show.IsOver(); }
		// Tells testers why the level doesn't start, which the error says again.
		[[noreturn]] static void Raise(const std::string& fault) {
			show(fault);
			throw Error(fault);
		}
	};
}
