#pragma once

#include "game/foundation/OfPlayer.h"
#include "game/seasons/EventData.h"

#include <memory>

class DataEventFood;

namespace EventSP {
	// The card event: whether it runs, how far the player is, and whether one of its levels is being played. What belongs to
	// the player lies in DataEventFood under the event's id.
	class SpecialEventManager {
	public:
		static inline OfRun<std::shared_ptr<EventData>> eventData; // null before TableSpecialEvent is read. Any login may read it anew
		static void SetEventData(std::shared_ptr<EventData> data) { eventData = std::move(data); }
		// For screens, which a server's popup may open at any time: never null.
		static std::shared_ptr<EventData> GetShownEvent() { return eventData ? eventData : std::make_shared<EventData>(); }
		// Fetches the event's own file, unless it is here.
		static void CheckNeedDownloadBundle();

		// --- the calendar ---
		// Whole seconds until its end; 0 while it doesn't run, or the server's time isn't known.
		static int GetTimeRemainingEvent();
		// Its button stands on the map.
		static bool IsShowEvent();
		// The player may be led to it: it runs, and isn't done.
		static bool IsShowEventPopup();

		// --- the player's progress; only while there is an event ---
		// The last level's gift was claimed.
		static bool IsCompleteEvent();
		static bool IsClaimGiftLevel(int level);
		static void SetKeyClaimGift(int level);
		static bool IsShowUnlockCard(int level);
		static void SetKeyUnlockCard(int level);
		// The highest of its levels that was won.
		static int GetLevel();
		static void SetLevel(int level);
		// The gift of a card that was won in an earlier event, whose player left the game before it came. Empty when there is none; it can be
		// taken once.
		static GameRewards TakeEarlierGift();

		// --- the level being played ---
		static inline OfPlayer<int> mapCurrent{-1}; // the restaurant on whose page of the map the player has started it; -1: none is played
		// A level of the event is about to start from the map.
		static void CachePlaySpecialEvent();
		// A level of the event is being played, or was just left and the map hasn't shown its card yet.
		static bool IsPlaySpecialEvent() { return mapCurrent != -1; }
		static void ResetCacheSpecialEvent() { mapCurrent = -1; }

	private:
		static bool IsOpen(const LevelConfigure& from);
		static DataEventFood* Progress();
		static int GetId() { return eventData ? eventData->event_id : 0; }

		// --- nothing calls these yet ---
	public:
		// Whether the event may open by itself now: true once for each event.
		static bool CanAutoPopupFirstTime();
		// The page to which the map returns after a level of the event; -1 without one.
		static int GetMapToShow() { return mapCurrent; }
	};
}
