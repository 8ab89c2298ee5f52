#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/TableGlobal.h"
#include "game/shop/OfferTimes.h"
#include "game/shop/screens/UINoAds.h"

static constexpr const char* START = "Key_saveTimeShow";
static constexpr int DURATION = 2 * 3600;

bool UINoAds::CanShowUINoAds() {
	return !GameUtils::IsDisableInterstitial() && GameConfigManager::GetGlobal().enable_no_ads_pack == 1 && DataManager::GetCommon().GetInt("showed_inter") == 1;
}

bool UINoAds::CanAutoPopup() {
	return CanShowUINoAds() && (!DataManager::GetCommon().HasKey(START) || GetTimeSpan() > TimeSpan());
}

TimeSpan UINoAds::GetTimeSpan() {
	DateTime start;
	return OfferTimes::Get(DataManager::GetCommon(), START, start, 0) ? TimeSpan::FromSeconds(OfferTimes::GetSecondsUntil(start, DURATION)) : TimeSpan();
}

void UINoAds::StartTime() {
	if (!DataManager::GetCommon().HasKey(START) || isShowInNewRest) {
		OfferTimes::Set(DataManager::GetCommon(), START);
	}
	isShowInNewRest = false;
}
