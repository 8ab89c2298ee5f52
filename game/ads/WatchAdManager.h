#pragma once

#include "engine/values/TimeSpan.h"

// The rules of the videos that pay gems: a few a day, with a pause between them.
class WatchAdManager {
public:
	static bool IsUnLock();
	// Whether a video may be watched now, whether the map shows its button, and how long until the next one.
	static void CanWatchAd(TimeSpan& timer, bool& canWatchAd, bool& canShowButton);
	static bool CanWatchAd();
	static int GetWatchAdCount();
	// A new day begins at midnight by the device's clock.
	static void NeedCheckResetCount();
	static void Reset();
	// One was watched to its end.
	static void OnWatchAdsSuccess();
	// Plans the reminder when the app is left.
	static void CheckPushNoti();
};
