#pragma once

#include "engine/core/Action.h"
#include "game/foundation/OfPlayer.h"
#include "game/seasons/EventPopupData.h"

#include <map>

class Node;

// The popups that the server announces: gifts, offers, ways to an event. Fetches them, remembers what became of them, and
// chooses the one that the map shows next. EventPopupController is their window; EventPopupUtils knows what else the player did.
//
// "Since the start" ends with the app. All dates of what was shown are the device's, all ends the server's.
class EventPopupManager {
public:
	// --- which there are ---
	static inline std::vector<EventPopupData> eventPopupDatas; // as fetched last, in the server's order; a logout keeps them
	// Asks the server for them. Without a good answer, those of before stay.
	static void FetchEventPoupData();
	// Puts the packs that they promise into the shop's tables. Of several lists, the last one counts.
	static void CheckIfPromoteInAppCfg();

	// --- their files: windows, buttons of the map, videos ---
	static constexpr const char* EVENT_POPUP_SAVE_PATH = "event_popup"; // their folder, below the app's own
	static std::string GetFilePath(const std::string& address);
	// Fetches the windows that are missing.
	static void CheckDownloadEventPopup(const std::vector<EventPopupData>& popups);
	// The template of the popup's button on the map. Downloads it first when that is needed; there may be no answer.
	static void LoadButtonBundle(const EventPopupData& data, Action<Node*> onLoaded);

	// --- the one to show now (EventPopupManager.Choice.cpp) ---
	// It counts as shown from then on.
	static std::optional<EventPopupData> HasEventDatas();
	// Another scene has opened. Some wait for returns from a level.
	static void IncreaseMapCount(const std::string& sceneBefore);

	// --- an offer for who lacks gems ---
	static inline OfPlayer<std::optional<EventPopupData>> availableIapEvent; // chosen with the map's buttons
	// For how many seconds it lasts; 0: there is none, or the player has it.
	static int GetIapEventTime();
	// onCloseNotBuy comes when the player leaves it.
	static void OpenIapEvent(Action<> onCloseNotBuy);

	// --- what was shown when (EventPopupManager.Records.cpp) ---
	// How often on that day. In a mark of a popup that was seen, the date says from when on it counts.
	struct EventPopupShownData {
		std::string date;
		int showTimes = 0;
		RECORD(date, showTimes)
	};
	// Only for those that have a limit.
	static void CountEventPopupShownTimes(const EventPopupData& data, const EventPopupCondition& condition);
	static bool IsReachLimitShowBySeconds(int id, int seconds);
	static bool IsReachLimitShowTimesInDay(int id, int limit);
	static void AddToListShowIds(int id);
	// It was shown at least once, ever.
	static bool IsShowThisEventId(int id);
	// Marks.
	static bool IsViewedId(int id);
	static bool IsPassTimeNextViewOrOtherDay(int id, bool showIfOtherDay);
	static void AddIdToListViewedIds(int id, const EventPopupShownData& mark);
	static void ClearViewedIds(const std::string& json);
	// The player doesn't want to see it: today, or any more.
	static void SaveEventPoupSettings(EVENT_POPUP_SETTING setting, const EventPopupData& data);
	static bool ContainInIgnoredSetting(int id);
	static bool IsSameDayShown(int id);

private:
	static void Fetch(const std::string& address, int id, const std::string& key, Action<> onDone = {});
	static bool CanShow(const EventPopupData& data, const EventPopupCondition& condition);
	static bool MaySeeAgain(int id, const EventPopupCondition& condition);
	static bool IsUnwanted(const EventPopupData& data, const EventPopupCondition& condition);
	static void NoteShown(const EventPopupData& data, const EventPopupCondition& condition);

	static inline OfPlayer<std::vector<int>> listShowEventPoupIds; // shown since the start
	static inline OfPlayer<std::map<int, int>> eventPopupMapCount; // returns from a level since it was shown last
};
