#pragma once

namespace EventSP {
	// The card event.
	class SpecialEventManager {
	public:
		// The level on the screen belongs to it.
		static bool IsPlaySpecialEvent();
		// The highest of its levels that was won.
		static int GetLevel();
		static void SetLevel(int level);
	};
}
