#pragma once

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

	// A count of its own for each type, which nothing reads.
	static void CountWatchAdTimes(DailyQuestType type);
	static void ResetDateTimeWatchAd(DailyQuestType type);
};
