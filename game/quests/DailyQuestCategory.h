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
	// For each type of quest: how many more may be changed for a video, and when that is counted anew; the earliest moment while none was.
	static int GetWatchAdsTimesAvailable(DailyQuestType type);
	static DateTime GetDateTimeWatchAdForCate(DailyQuestType type);
};
