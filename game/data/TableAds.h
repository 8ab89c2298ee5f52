#pragma once

#include "engine/core/Members.h"

#include <map>
#include <string>

// Rules of advertising that the remote configuration sets; the preferences keep them from start to start. Only LevelToReachAdsButton
// is in use: TableGlobal says when advertisements show.
class TableAds {
public:
	struct InterstitialCallConfig {
		bool can_show = false;
		int num_show = 1;
		bool reset_session = false;
		RECORD(can_show, num_show, reset_session)
	};
	struct AdsRemoteConfig {
		int enable_interstitial_ads = 0;
		int enable_interstitial_pack = 0;
		RECORD(enable_interstitial_ads, enable_interstitial_pack)
	};

	std::string KEY_INTERSTITIAL; // the advertising service's ids; settings, not part of the game
	std::string KEY_REWARDED_VIDEO;
	int InterstitialCondition_min_level = 25;
	int InterstitialCondition_min_seconds = 60;
	int InterstitialCondition_default_can_show = 0;
	int InterstitialCondition_default_num_show = 5;
	int VideoAdsButtonShowTimesPerDay = 10;
	int VideoAdsWinTimesToShowButton = 1;
	int LevelToReachAdsButton = 3;
	std::string UserPredictionType = "DEFAULT";
	int RewardInMap_Min_Gem = 1;
	int RewardInMap_Max_Gem = 2;
	int RewardInMap_Max_PerDay = 100;
	int RewardInMap_Second_Limit = 1800;
	AdsRemoteConfig adsRemoteConfig;
	std::map<std::string, InterstitialCallConfig> InterstitialCallDict; // by place

	// Takes the values that were kept.
	void InitDefaultConfig();
	void saveRemoteConfigValue();
	void ParseAdsConfig(const std::string& json);
};
