#pragma once

#include "game/seasons/EventData.h"

#include <memory>

namespace EventSP {
	// The card event.
	class SpecialEventManager {
	public:
		static inline std::shared_ptr<EventData> eventData; // null before its table is read

		static inline int mapCurrent = -1; // the restaurant from whose page its level was started; -1: none is played
		// The level on the screen belongs to it, or the one that was left last.
		static bool IsPlaySpecialEvent() { return mapCurrent != -1; }
		static void ResetCacheSpecialEvent() { mapCurrent = -1; }
		// The player may be led to it: it runs, and isn't done.
		static bool IsShowEventPopup();
		// The highest of its levels that was won.
		static int GetLevel();
		static void SetLevel(int level);
	};
}
