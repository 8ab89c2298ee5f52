#pragma once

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
