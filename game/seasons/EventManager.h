#pragma once

#include "engine/core/Action.h"
#include "game/foundation/OfPlayer.h"
#include "game/seasons/TableEventCollection.h"

#include <optional>

class Node;

namespace EventCL {
	// The recipe book event: which book is open, what a win brings for it, and what waits to be claimed. The progress lies in
	// DataEventCollection.
	class EventManager {
	public:
		static inline std::shared_ptr<EventData> eventData; // the current book; null: there is none, or nobody has looked yet
		static inline bool isCheckHasEvent = false;         // it was looked for in this run
		static constexpr const char* KeyShowPopup = "sp";   // before the id of a book that has introduced itself
		// Which ingredient the next win brings, and which one the last wins have brought until the map has shown it; -1: none.
		static inline OfPlayer<int> indexIngreCollected{-1};
		static inline OfPlayer<bool> hasCollected; // a win has brought it; before that, a warning has only named it

		// --- the calendar ---
		// Chooses the book that is open now, once in each run and only by the server's time.
		static void CheckHasEvent();
		static const std::shared_ptr<EventData>& GetCurrentEventData() { return eventData; }
		// Whole seconds; 0 while it isn't open.
		static int GetTimeRemainingByEvent(const EventData& book);
		static int GetTimeRemainingCurrentEvent() { return eventData ? GetTimeRemainingByEvent(*eventData) : 0; }
		// The player has got that far.
		static bool IsUnlock();
		static bool IsShowPopupOneTime(int eventId);
		static void SetKeyShowPopupOneTime(int eventId);

		// --- winning ---
		// A won level brings something for one ingredient. In the weekly event the score decides whether it does.
		static void OnWinEvent(bool isWkz, int scoreWkz);
		// That ingredient; none while nothing can be collected.
		static std::optional<IngredientData> RandomScore();
		static int GetIndexIngreCollected() { return indexIngreCollected; }
		// What wins have brought since the map has shown it last; -1: nothing.
		static int GetCollected() { return hasCollected ? indexIngreCollected : -1; }
		// The next win chooses its ingredient anew.
		static void ResetCacheCollected() {
			indexIngreCollected = -1;
			hasCollected = false;
		}

		// --- claiming ---
		// Of the current book.
		static void ClaimReward(int ingreId);
		// The ingredient that is complete; none when the dish can be cooked.
		static bool HasItemToClaim(std::optional<IngredientData>& ingredient);
		// The dish is cooked below that object. Calls back when it is done, and at once when there is nothing to show.
		static void LoadPrefabCook(const EventData& book, Node* creatPos, Action<> onFinishAnim);

		static void TrackingAddScore(bool isWkz, int ingre_id);
		static void TrackingClaimReward(int event_id, int ingre_id);

	private:
		static bool CanCollect();
		static void ChooseIngredient();
	};
}
