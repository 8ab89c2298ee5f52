#pragma once

namespace EventCL {
	// The recipe book event.
	class EventManager {
	public:
		// A won level may bring recipes. In the weekly event the score decides.
		static void OnWinEvent(bool isWeeklyEvent, int score);
		// The next win chooses its ingredient anew.
		static void ResetCacheCollected();
	};
}

// When the server's popups may show again.
class EventPopupUtils {
public:
	static void CountWinLevel();
};
