#pragma once

#include "engine/values/DateTime.h"
#include "game/quests/DailyQuestAction.h"

// Counts the quests that the player has changed for a video: only a few may be each day.
class DailyQuestCategory {
public:
	static bool IsWatchAdsToRefreshAvailableV2(); // another one may be changed today
	// The same, and there is a video to watch.
	static bool IsWatchAdsRefreshAvailableButton();
	static int GetWatchAdsTimeRemainV2(); // how many were changed today
	static void CountAdTimeV2();
	static void ResetWatchAdsAvailableV2();

	// Another count, for each type of quest and over some minutes. No screen asks for it.
	static void CountWatchAdTimes(DailyQuestType type);
	static void ResetDateTimeWatchAd(DailyQuestType type);

	// --- nothing calls these yet ---
	//?? stood below: // Another count, for each type of quest and over some minutes. No screen asks for it. | static void CountWatchAdTimes(DailyQuestType type);
	static int GetWatchAdsTimesAvailable(DailyQuestType type); // how many more may be
	static DateTime GetDateTimeWatchAdForCate(DailyQuestType type); // when the count begins anew; the earliest moment while it is 0
};
