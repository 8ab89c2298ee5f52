#pragma once

#include "engine/core/Action.h"
#include "engine/device/Ads.h"
#include "engine/values/DateTime.h"
#include "game/analytics/AnalyticDatas.h"
#include "game/foundation/SingletonPersistent.h"

#include <string>
#include <vector>

// The game's one way to advertisements. A place names the screen that asks: "GameWin", "Shop".
class IronSourceController : public SingletonPersistent<IronSourceController> {
	COMPONENT(IronSourceController, SingletonPersistent<IronSourceController>)
public:
	// Starts the service. Only the first call does anything.
	void DoInit();
	// Tells the service how far the player is.
	static void UpdateSegment();

	// --- between two screens ---
	// What screens call when they close, and levels when they end: first asks whether this player sees any at this place.
	// Calls back once, with whether one was shown; without a controller, too.
	static void ShowInterstitialByAdsPlace(const std::string& AdPlace, Action<bool> onSucess = {});
	// The same without asking. Never soon after the last one, nor right after a video.
	void ShowInterstitial(const std::string& AdPlace, Action<bool> onSucess = {}, bool ignoreCheckRequirement = false, bool isResume = false);
	static bool CheckShowInterstitialByAdsPlace2(const std::string& AdPlace);
	static bool IsInterstitialAvailable();
	// The player has seen at least one.
	static bool IsInterstititalShowed();
	bool isShowingInterstitial = false;
	// The player is being sent to buy something: coming back from there is no reason to show one. Buy buttons set it.
	bool GoToIAP = false;

	// --- videos that pay ---
	// One is ready for this place.
	static bool IsRewardVideoAvailable(const std::string& placementName);
	static bool IsRewardVideoAvailable();
	// canShow hears at once whether there is one; onFinish, once, whether it was watched to its end. The caller gives the reward.
	void ShowRewardedVideo2(const std::string& adPlace, Action<bool> onFinish, Action<bool> canShow = {});
	// The same without the warning that phones with little memory get.
	void ShowRewardedVideo(const std::string& adPlace, Action<bool> onFinish, Action<bool> canShow = {});
	// Whether the player may double a level's coins by watching one.
	static bool IsShowDoubleCoinV2();

	// --- the offer wall: see IronSourceOfferWallManager ---
	static void ShowOfferWall();
	static bool IsOfferwallAvailable();
	void SetOfferWallCallBack(Action<> callBack) { onOfferWallOnClosedEvent = std::move(callBack); }
	Action<> onOfferWallOnClosedEvent;
};
