#pragma once

#include "engine/core/Action.h"
#include "game/foundation/OfPlayer.h"
#include "game/seasons/EventPopupData.h"

#include <map>

class Node;

// The popups that the server announces: gifts, offers, ways to an event. Fetches them, remembers which were shown, and chooses the one
// that the map shows next. EventPopupController is their window; EventPopupUtils knows which of their gifts and packs were taken.
//
// What was shown is dated by the device's clock; when a popup ends, by the server's.
class EventPopupManager {
public:
	// --- the announced popups ---
	static inline OfRun<std::vector<EventPopupData>> eventPopupDatas; // in the server's order. They stay after a logout
	// Asks the server for them. Without an answer that has some, the old ones stay.
	static void FetchEventPoupData();
	// Some popups promise better packs: puts these into the shop's tables. If several popups have a list, the last one counts.
	static void CheckIfPromoteInAppCfg();

	// --- their files: windows, buttons of the map, videos ---
	static constexpr const char* EVENT_POPUP_SAVE_PATH = "event_popup"; // their folder, below the app's own
	static std::string GetFilePath(const std::string& address);
	// Fetches the windows that are missing.
	static void CheckDownloadEventPopup(const std::vector<EventPopupData>& popups);
	// The template of the popup's button on the map, after a download if needed. It doesn't call back when that fails.
	static void LoadButtonBundle(const EventPopupData& data, Action<Node*> onLoaded);

	// --- the one to show now (EventPopupManager.Choice.cpp) ---
	// Chooses it, and notes it as shown.
	static std::optional<EventPopupData> HasEventDatas();
	// Another scene has opened. Counts returns from a level, since a popup can ask for some of them.
	static void IncreaseMapCount(const std::string& sceneBefore);

	// --- an offer for players who lack gems for something (screens/EventPopupManager.Offer.cpp) ---
	static inline OfPlayer<std::optional<EventPopupData>> availableIapEvent; // set by EventPopupUtils::GetListCanShowButton
	// Seconds until the offer ends; 0: there is none, or the player has taken it.
	static int GetIapEventTime();
	// onCloseNotBuy follows when the player closes the offer without taking it.
	static void OpenIapEvent(Action<> onCloseNotBuy);

	// --- what was shown when (EventPopupManager.Records.cpp) ---
	// When a popup was shown last, and how often on that day. The same record serves for marks (EventPopupCondition): there, the date
	// says from when on view_if_id finds the mark.
	struct EventPopupShownData {
		std::string date;
		int showTimes = 0;
		RECORD(date, showTimes)
	};
	// Counts once more, if the popup has a limit.
	static void CountEventPopupShownTimes(const EventPopupData& data, const EventPopupCondition& condition);
	static bool IsReachLimitShowBySeconds(int id, int seconds);
	static bool IsReachLimitShowTimesInDay(int id, int limit);
	static void AddToListShowIds(int id);
	// The popup was shown at least once, ever.
	static bool IsShowThisEventId(int id);
	// Marks: whether there is one, whether it counts by now, and setting and removing some.
	static bool IsViewedId(int id);
	static bool IsPassTimeNextViewOrOtherDay(int id, bool showIfOtherDay);
	static void AddIdToListViewedIds(int id, const EventPopupShownData& mark);
	static void ClearViewedIds(const std::string& json);
	// The player has ticked that he doesn't want to see the popup, today or ever again.
	static void SaveEventPoupSettings(EVENT_POPUP_SETTING setting, const EventPopupData& data);
	static bool ContainInIgnoredSetting(int id);
	static bool IsSameDayShown(int id);

private:
	static void Fetch(const std::string& address, int id, const std::string& key, Action<> onDone = {});
	static bool IsItsTurn(const EventPopupData& data, const std::optional<EventPopupCondition>& conditions);
	static bool IsDue(const EventPopupData& data, const EventPopupCondition& condition);
	static bool MaySeeAgain(int id, const EventPopupCondition& condition);
	static bool IsUnwanted(const EventPopupData& data, const EventPopupCondition& condition);
	static void NoteShown(const EventPopupData& data, const EventPopupCondition& condition);

	static inline OfPlayer<std::vector<int>> listShowEventPoupIds; // shown since the start
	static inline OfPlayer<std::map<int, int>> eventPopupMapCount; // returns from a level since it was shown last
};
