#pragma once

#include "engine/values/DateTime.h"
#include "game/quests/DailyQuestAction.h"

// How many quests may be changed for a video today.
class DailyQuestCategory {
public:
	static bool IsWatchAdsToRefreshAvailableV2();
	// The same, and there is a video.
	static bool IsWatchAdsRefreshAvailableButton();
	static int GetWatchAdsTimeRemainV2(); // those that were changed
	static void CountAdTimeV2();
	static void ResetWatchAdsAvailableV2();

	// A count of its own for each type, over some minutes. No screen asks for it.
	static void CountWatchAdTimes(DailyQuestType type);
	static int GetWatchAdsTimesAvailable(DailyQuestType type); // those that are left
	static DateTime GetDateTimeWatchAdForCate(DailyQuestType type); // when it begins anew; the earliest moment while nothing was counted
	static void ResetDateTimeWatchAd(DailyQuestType type);
};
