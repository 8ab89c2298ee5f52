#pragma once

#include "game/seasons/EventData.h"

#include <memory>

namespace EventSP {
	// The card event.
	class SpecialEventManager {
	public:
		static inline std::shared_ptr<EventData> eventData; // null before its table is read

		// The level on the screen belongs to it.
		static bool IsPlaySpecialEvent();
		// The highest of its levels that was won.
		static int GetLevel();
		static void SetLevel(int level);
	};
}
