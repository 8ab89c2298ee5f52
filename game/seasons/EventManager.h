#pragma once

#include "game/seasons/EventPopupData.h"
#include "game/seasons/IngredientData.h"

#include <optional>
#include <vector>

namespace EventCL {
	// The recipe book event.
	class EventManager {
	public:
		// Chooses the book that is open now, once the server's time is known.
		static void CheckHasEvent();
		// A won level may bring recipes. In the weekly event the score decides.
		static void OnWinEvent(bool isWeeklyEvent, int score);
		// The next win chooses its ingredient anew.
		static void ResetCacheCollected();
		// That ingredient; none while no book is open.
		static std::optional<IngredientData> RandomScore();
	};
}

// When the server's popups may show again.
class EventPopupUtils {
public:
	static inline bool isPlayAnyEndlessLevel = false; // a level of the weekly event was begun
	static void CountWinLevel();
	// Those with a button on the map.
	static std::vector<EventPopupData> GetListCanShowButton();
};
