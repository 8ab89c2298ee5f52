#pragma once

#include "engine/core/Action.h"
#include "engine/values/List.h"
#include "engine/values/TimeSpan.h"
#include "engine/values/Vector.h"
#include "game/data/AnalyticDatas.h"
#include "game/data/GameRewardItem.h"

#include <string>

// What a watched video pays, and what is reported of it.
struct WatchAdPayment {
	List<GameRewardItem> rewards;
	Vector2 from; // where the gift box flies in
	AnalyticDatas analyticDatas;
	std::string event;
	Action<> onClaimed;
};

// The rules of the videos that pay gems: a few a day, with a pause between them.
class WatchAdManager {
public:
	static constexpr const char* AD_PLACE = "WatchAdsMap";

	static bool IsUnLock();
	// Whether a video may be watched now, in which case the map shows its button, and how long until the next one.
	static void CanWatchAd(TimeSpan& timer, bool& canWatchAd, bool& canShowButton);
	static bool CanWatchAd();
	static int GetWatchAdCount();
	// Counts anew once the first video was on another day, by the device's clock.
	static void NeedCheckResetCount();
	static void Reset();
	// One was watched to its end.
	static void OnWatchAdsSuccess();
	// Counts it, too, and gives the reward in a gift box: at the end of the frame, even if the screen that asked is gone by then.
	static void Pay(WatchAdPayment payment);
	// Plans the reminder when the app is left.
	static void CheckPushNoti();

	// --- nothing calls these yet ---
	// Counts anew once the first video was on another day, and reads that video's time in any form of date.
	static void NeedCheckResetCount2();
};
