#include "engine/device/Attribution.h"
#include "game/ads/IronSourceController.h"
#include "game/data/DataManager.h"
#include "game/data/Deeds.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"
#include "game/foundation/DateTimeUtils.h"
#include "game/foundation/Logger.h"
#include "game/foundation/NotificationCenter.h"
#include "game/foundation/TimeUtils.h"
#include "game/services/DeviceHelper.h"
#include "game/ui/popups/MessageBoxData.h"
#include "game/ui/popups/UIUtils.h"

#include <utility>

static constexpr float TIME_TO_OPEN_VIDEO = 0.5f; // seconds: the player sees that something comes

bool IronSourceController::IsRewardVideoAvailable(const std::string& placementName) {
	return !Ads::video.IsCapped(placementName) && IsRewardVideoAvailable();
}

bool IronSourceController::IsRewardVideoAvailable() {
	return Ads::video.IsReady();
}

// --- showing one ---

// On a phone with little memory a video may end the game. The player is warned once.
void IronSourceController::ShowRewardedVideo2(const std::string& adPlace, Action<bool> onFinish, Action<bool> canShow) {
	Logger::Instance()->Debug<IronSourceController>("ShowRewardedVideo2");
	DataCommon& common = DataManager::GetCommon();
	bool isEnabled = GameConfigManager::GetGlobal().enable_warning_watch_ads == 1;
	if (!isEnabled || !DeviceHelper::IsLowDeviceRam() || common.GetInt("ads_warning") != 0) {
		ShowRewardedVideo(adPlace, std::move(onFinish), std::move(canShow));
		return;
	}
	common.SetInt("ads_warning", 1);
	Action<> show(this, [this, adPlace, onFinish, canShow] { ShowRewardedVideo(adPlace, onFinish, canShow); });
	UIUtils::ShowMsgBox({.chooseYes = show, .message = "warning_ads_popup_content", .title = "warning_ads_popup_title",
		.yesText = "warning_ads_popup_button", .hideCloseBtn = true, .hideOutSideBtn = true}, "ads_warning");
}

void IronSourceController::ShowRewardedVideo(const std::string& adPlace, Action<bool> onFinish, Action<bool> canShow) {
	Logger::Instance()->Debug<IronSourceController>("ShowRewardedVideo");
	Attribution::Send("af_rewarded_ad_eligible");
	if (!IsRewardVideoAvailable()) {
		canShow(false);
		DoPreloadVideo();
		return;
	}
	Action<bool> before = std::exchange(onVideoFinished, std::move(onFinish));
	goToRewardAds = true;
	UIUtils::ShowLoadIndicator(TIME_TO_OPEN_VIDEO);
	MuteSoundWhenShowAds();
	canShow(true);
	Action<> open(this, [adPlace] {
		Logger::Instance()->Debug<IronSourceController>("ShowRewardedVideo {0}", adPlace);
		Ads::video.Show(adPlace);
	});
	openingVideo.Kill();
	openingVideo = Tween::DelayedCall(TIME_TO_OPEN_VIDEO, open).SetRealTime();
	before(false); // whoever asked before: only one is shown
}

void IronSourceController::FinishVideo(bool isWatched) {
	std::exchange(onVideoFinished, {})(isWatched);
}

void IronSourceController::RewardedVideoAdEndedEvent() {
	UnMuteSoundWhenCloseAds();
	DoPreloadVideo();
}

void IronSourceController::RewardedVideoAdRewardedEvent() {
	FinishVideo(true);
	Deeds::SawVideo();
	UpdateSegment();
}

// A video that was watched to its end has told the screen already. One that was closed earlier does it here.
void IronSourceController::RewardedVideoAdClosedEvent() {
	UnMuteSoundWhenCloseAds();
	FinishVideo(false);
	DoPreloadVideo();
	onClosedAdAction();
}

void IronSourceController::RewardedVideoAdShowFailedEvent(const AdError& error) {
	Logger::Instance()->Debug<IronSourceController>("RewardedVideoAdShowFailedEvent {0}", error.text);
	goToRewardAds = false;
	UnMuteSoundWhenCloseAds();
	FinishVideo(false);
	DoPreloadVideo();
}

// --- keeping one ready ---

void IronSourceController::DoPreloadVideo(Action<bool> onLoaded) {
	if (isLoadingRewardVideo) {
		return;
	}
	if (IsRewardVideoAvailable()) {
		onLoaded(true);
	} else {
		LoadVideo("", std::move(onLoaded));
	}
}

void IronSourceController::LoadVideo(const std::string& unit, Action<bool> onLoaded) {
	onVideoLoaded = std::move(onLoaded);
	isLoadingRewardVideo = true;
	Ads::video.Load(unit);
}

void IronSourceController::RewardedVideoAvailabilityChangedEvent(bool isAvailable) {
	isRewardedVideoAvailable = isAvailable;
	isLoadingRewardVideo = false;
	std::exchange(onVideoLoaded, {})(isAvailable);
	if (isAvailable) {
		NotificationCenter::DefaultCenter()->PostNotification(NotificationCenterEvent::ADS_LOAD);
		Attribution::Send("af_rewarded_api_called");
		return;
	}
	Action<> retry(this, [this] {
		if (IsRewardVideoAvailable()) {
			retryPreloadVideoTimes = 0; // only here: where videos are rare, the game asks seldom
		} else {
			DoPreloadVideo();
		}
	});
	retryingVideo.Kill();
	retryingVideo = Tween::DelayedCall(GetTimeToRetry(retryPreloadVideoTimes++), retry).SetRealTime();
}

// --- double coins ---

static constexpr const char* DOUBLE_COIN_COUNT = "RewardDoubleCoinCount"; // how often coins were doubled
static constexpr const char* DOUBLE_COIN_DAY = "RewardDoubleCoinDay";     // on this day

static std::string GetServerDay() {
	return DateTimeUtils::ToShortDateStringExact(TimeUtils::GetStableServerTime());
}

bool IronSourceController::IsShowDoubleCoinV2() {
	int limit = GameConfigManager::GetGlobal().limit_watch_ads_game_win;
	if (limit == -1) {
		return true;
	}
	DataCommon& common = DataManager::GetCommon();
	std::string today = GetServerDay();
	if (common.GetString(DOUBLE_COIN_DAY, today) == today) {
		return common.GetInt(DOUBLE_COIN_COUNT) < limit;
	}
	common.SetString(DOUBLE_COIN_DAY, today);
	common.SetInt(DOUBLE_COIN_COUNT, 0);
	return true;
}

void IronSourceController::CountDoubleCoin() {
	DataCommon& common = DataManager::GetCommon();
	common.SetString(DOUBLE_COIN_DAY, GetServerDay());
	common.SetInt(DOUBLE_COIN_COUNT, common.GetInt(DOUBLE_COIN_COUNT) + 1);
}
