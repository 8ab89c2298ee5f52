#pragma once

namespace EventCL {
	// The recipe book event.
	class EventManager {
	public:
		// A won level may bring recipes. In the weekly event the score decides.
		static void OnWinEvent(bool isWeeklyEvent, int score);
	};
}

// When the server's popups may show again.
class EventPopupUtils {
public:
	static void CountWinLevel();
};
