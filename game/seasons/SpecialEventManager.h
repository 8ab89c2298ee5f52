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
		static inline std::shared_ptr<EventData> eventData; // null before its table is read, which may happen again at any login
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
		// Once for each event: it may open by itself now.
		static bool CanAutoPopupFirstTime();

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
		// What the last card of an earlier event still owes: its player left before the gift came. Once; empty when there is none.
		static GameRewards TakeEarlierGift();

		// --- the level being played ---
		static inline OfPlayer<int> mapCurrent{-1}; // the restaurant from whose page its level was started; -1: none is played
		// A level of the event is about to start from the map.
		static void CachePlaySpecialEvent();
		// The level on the screen belongs to it, or the one that was left last.
		static bool IsPlaySpecialEvent() { return mapCurrent != -1; }
		static void ResetCacheSpecialEvent() { mapCurrent = -1; }
		// The restaurant on whose page the player has begun it.
		static int GetMapToShow() { return mapCurrent; }

	private:
		static bool IsOpen(const LevelConfigure& from);
		static DataEventFood* Progress();
		static int GetId() { return eventData ? eventData->event_id : 0; }
	};
}
