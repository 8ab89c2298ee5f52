#pragma once

#include "engine/core/Action.h"
#include "engine/device/Ads.h"
#include "engine/motion/Tween.h"
#include "engine/values/DateTime.h"
#include "game/data/AnalyticDatas.h"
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
	// The sound is back after an advertisement. The map's and the level's music go on by themselves; a screen with music of its own
	// starts that again here.
	static inline Listeners<> onSoundReturned;

	// --- between two screens (IronSourceController.Interstitials.cpp) ---
	// Screens call it when they close, and levels when they end. It shows one if this player sees any at this place.
	// onSucess hears once whether one was shown.
	static void ShowInterstitialByAdsPlace(const std::string& AdPlace, Action<bool> onSucess = {}, bool isResume = false);
	// The same without that question. Never right after a video, nor soon after the last one, unless the player has just come
	// back to the game (isResume). ignoreCheckRequirement changes nothing.
	void ShowInterstitial(const std::string& AdPlace, Action<bool> onSucess = {}, bool ignoreCheckRequirement = false, bool isResume = false);
	static bool CheckShowInterstitialByAdsPlace2(const std::string& AdPlace);
	static bool IsInterstitialAvailable();
	bool isShowingInterstitial = false; // also in the second before it opens
	// The player has taken a pack, and sees no advertisement when he next comes back to the game.
	bool GoToIAP = false;

	// --- videos that pay (IronSourceController.Videos.cpp) ---
	// A video is ready for this place.
	static bool IsRewardVideoAvailable(const std::string& placementName);
	static bool IsRewardVideoAvailable();
	// canShow hears whether there is one. If so, onFinish hears, once, whether it was watched to its end. The caller gives the reward.
	void ShowRewardedVideo2(const std::string& adPlace, Action<bool> onFinish, Action<bool> canShow = {});
	// The same without the warning that phones with little memory get.
	void ShowRewardedVideo(const std::string& adPlace, Action<bool> onFinish, Action<bool> canShow = {});
	// The player may double a level's coins by watching one.
	static bool IsShowDoubleCoinV2();
	// Counts that the player has done so today.
	static void CountDoubleCoin();

	// --- the offer wall: see IronSourceOfferWallManager ---
	static void ShowOfferWall();
	static bool IsOfferwallAvailable();
	void SetOfferWallCallBack(Action<> callBack) { onOfferWallOnClosedEvent = std::move(callBack); }
	Action<> onOfferWallOnClosedEvent;

protected:
	void OnAppPause(bool isPaused) override;

private:
	void SubscribeEvents();
	void OnImpressionDataReadyEvent(const AdImpression& impression);
	void OfferwallAdCreditedEvent(const std::map<std::string, std::string>& credits);
	void OfferwallClosedEvent();
	// Music and sounds wait while an advertisement plays.
	void MuteSoundWhenShowAds();
	void UnMuteSoundWhenCloseAds();
	Routine SetSound(bool isOn);
	// How many seconds to wait before loading again, after so many failures in a row.
	static float GetTimeToRetry(int failures);

	bool isInit = false;
	// A video was started: so the player sees no interstitial on coming back to the game, or else between the next two screens.
	bool goToRewardAds = false;

	// --- between two screens ---

	void DoPreloadInterstitial();
	bool IsTooSoon() const;
	void OpenInterstitial();
	void FinishInterstitial(bool isShown);
	void InterstitialAdReadyEvent();
	void InterstitialAdLoadFailedEvent(const AdError& error);
	void InterstitialAdOpenedEvent();
	void InterstitialAdShowFailedEvent(const AdError& error);
	void InterstitialAdClosedEvent();
	static void TrackingInterstitialEvent(const std::string& name, const AnalyticDatas& datas);

	Action<bool> onInterstitialFinished;
	std::string currentInterstitialAdPlace;
	Tween openingInterstitial; // the moment before it is shown
	Tween retryingInterstitial;
	int retryPreloadInterstitialTimes = 0;
	bool isLoadingInterstitial = false;
	DateTime lastTimeShowInterstitial; // by the device's clock
	int64_t duration = 25;             // seconds from one to the next
	bool showResumeAds = true;

	// --- videos that pay ---

	void DoPreloadVideo(Action<bool> onLoaded = {});
	void LoadVideo(const std::string& unit, Action<bool> onLoaded);
	void FinishVideo(bool isWatched);
	void RewardedVideoAvailabilityChangedEvent(bool isAvailable);
	void RewardedVideoAdRewardedEvent();
	void RewardedVideoAdEndedEvent();
	void RewardedVideoAdClosedEvent();
	void RewardedVideoAdShowFailedEvent(const AdError& error);

	Action<bool> onVideoFinished;
	Action<bool> onVideoLoaded;
	Action<> onClosedAdAction;
	Tween openingVideo;
	Tween retryingVideo;
	int retryPreloadVideoTimes = 0;
	bool isRewardedVideoAvailable = false; // for IsDemandVideoAvailable, which nothing calls yet
	bool isLoadingRewardVideo = false;
	std::vector<std::string> listVideoAdUnits; // for videos of single units, which nothing asks for yet

	// --- nothing calls these yet ---
public:
	// Enough interstitials have been shown at this place for now.
	static bool IsInterstitialPlacementCapped(const std::string& place);
	// The player has seen at least one interstitial.
	static bool IsInterstititalShowed();
	// Runs whenever a video has been closed.
	void SetOnCloseAdAction(Action<> action) { onClosedAdAction = std::move(action); }
	// The settings can name single advertising units, whose videos are loaded apart from the others.
	bool HasListAdUnit() const { return !listVideoAdUnits.empty(); }
	bool IsDemandVideoAvailable() const;
	void PreloadLoadAllDemandVideo();
};
