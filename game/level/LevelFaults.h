#pragma once

#include "engine/core/Action.h"

#include <string>

namespace Gameplay {
	// Faults in the data of levels. Testers have a panel that shows them; it connects itself as long as it is there. Players go on
	// as well as they can: levels that can still be played somehow aren't even checked.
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
