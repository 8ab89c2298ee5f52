#include "game/data/TableAds.h"

#include "engine/storage/Json.h"
#include "game/data/DataUtils.h"

// The values that are kept, by their names in the preferences.
static constexpr std::pair<const char*, int TableAds::*> numbers[] = {
	{"InterstitialCondition_min_level", &TableAds::InterstitialCondition_min_level},
	{"InterstitialCondition_min_seconds", &TableAds::InterstitialCondition_min_seconds},
	{"InterstitialCondition_default_can_show", &TableAds::InterstitialCondition_default_can_show},
	{"InterstitialCondition_default_num_show", &TableAds::InterstitialCondition_default_num_show},
	{"VideoAdsButtonShowTimesPerDay", &TableAds::VideoAdsButtonShowTimesPerDay},
	{"VideoAdsWinTimesToShowButton", &TableAds::VideoAdsWinTimesToShowButton},
	{"LevelToReachAdsButton", &TableAds::LevelToReachAdsButton},
	{"RewardInMap_Min_Gem", &TableAds::RewardInMap_Min_Gem},
	{"RewardInMap_Max_Gem", &TableAds::RewardInMap_Max_Gem},
	{"RewardInMap_Max_PerDay", &TableAds::RewardInMap_Max_PerDay},
	{"RewardInMap_Second_Limit", &TableAds::RewardInMap_Second_Limit},
};

void TableAds::InitDefaultConfig() {
	InterstitialCondition_default_can_show = 1;
	for (const auto& [name, member] : numbers) {
		this->*member = DataUtils::GetInt(name, this->*member);
	}
	KEY_INTERSTITIAL = DataUtils::GetString("KEY_INTERSTITIAL", KEY_INTERSTITIAL);
	KEY_REWARDED_VIDEO = DataUtils::GetString("KEY_REWARDED_VIDEO", KEY_REWARDED_VIDEO);
	UserPredictionType = "DEFAULT";
}

void TableAds::saveRemoteConfigValue() {
	for (const auto& [name, member] : numbers) {
		DataUtils::SetInt(name, this->*member);
	}
	DataUtils::SetString("KEY_INTERSTITIAL", KEY_INTERSTITIAL);
	DataUtils::SetString("KEY_REWARDED_VIDEO", KEY_REWARDED_VIDEO);
}

void TableAds::ParseAdsConfig(const std::string& json) {
	adsRemoteConfig = Json::Read<AdsRemoteConfig>(json, "the remote rules of ads").value_or(AdsRemoteConfig());
}
