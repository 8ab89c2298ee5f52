#pragma once

#include "engine/values/List.h"
#include "game/data/ComboTimeConfig.h"
#include "game/data/ConfigText.h"
#include "game/data/GameRewards.h"
#include "game/data/LevelConfigure.h"
#include "game/data/TutorialIgnoredData.h"
#include "game/data/WinningStreakModel.h"

#include <map>

// The settings of the whole game: from where on features are there, which are switched on, prices, limits, rewards, links.
// Most features read some. Whole numbers that say yes or no: 1 is yes. What the file leaves out keeps the value below.
class TableGlobal {
	CONFIG_TABLE(TableGlobal, "table_global.json")

	// --- from which level on; see GameUtils::IsFeatureUnlocked ---
	LevelConfigure dailyBonusCfg;
	LevelConfigure upgradeCfg;
	LevelConfigure dailyHappinessCfg;
	LevelConfigure unlockDailyQuest{5, 1, 1};
	LevelConfigure socialCfg;
	LevelConfigure showStarterPack;
	LevelConfigure unlockShop;
	LevelConfigure unlockEvent;            // the weekly restaurant event
	LevelConfigure unlockEventQM{4, 1, 1}; // the weekly competition
	LevelConfigure unlockProfile;
	LevelConfigure unlockWatchAd;
	LevelConfigure unlockBook{1, 3, 1}; // the recipe collection
	LevelConfigure unlockLeaderBoard;
	LevelConfigure unlockWorldTour;
	LevelConfigure levelConnectFb{4, 4, 1}; // linking the social account is recommended
	LevelConfigure lvl_rate;
	LevelConfigure unlock_ads_double;
	LevelConfigure unlock_ads_dailybonus;
	LevelConfigure unlock_navigation;
	LevelConfigure levelUnlockNoAds{4, 6, 1};
	LevelConfigure unlockAdsOfferWall{4, 16, 1};
	LevelConfigure unlock_server_error{4, 3, 1}; // the notice that the server doesn't answer
	LevelConfigure unlock_server_error_user_id;  // the same for players who are signed in
	LevelConfigure welcome_back_unlock{4, 16, 1};

	// --- levels where something happens ---
	List<LevelConfigure> showUpgradePopup;
	List<LevelConfigure> levels_dont_show_nmt_nmc{{1, 4, 1}, {1, 5, 1}}; // no offer to continue
	List<LevelConfigure> levels_lose_upgrade_reminder{
		{1, 5, 1}, {1, 5, 2}, {1, 5, 3}, {1, 6, 1}, {1, 6, 2}, {1, 6, 3}, {1, 7, 1}, {1, 7, 2}, {1, 7, 3}};
	List<LevelConfigure> levels_lose_upgrade_ingre_reminder{{1, 11, 1}};
	std::map<std::string, LevelConfigure> list_inter_show_place; // by the place of the advertisement
	List<int> disable_replay_rest{1};

	// --- switches ---
	int enableChat = 0;
	int enableChatSticker = 1;
	int enableSpinWheel = 0;
	int enableCoinPack = 0;
	int enableInvite = 0;
	int enableWinningStreak = 0;
	int enable_special_offer = 1;
	int enable_starterpack_v2 = 0;
	int enable_golden_box = 0;
	int enable_dailybonus_missout = 0;
	int enable_inapp_review = 0;
	int enable_update_reward = 1;
	int enable_saved_progress_popup = 1; // 0: the server's progress is taken over without opening the map anew. There is no popup either way
	int enable_snow_fx = 1;
	int enable_local_notification = 1;
	int enable_inter_ads = 1;
	int enable_watch_ads_shop = 1;
	int enable_no_ads_pack = 1;
	int enable_offer_wall_ads = 1;
	int enable_warning_watch_ads = 1;
	int enable_server_error_popup = 0;
	int enable_email_gift_code = 1;
	int enable_quit_game_popup = 1;
	int enable_welcome_back = 1;
	int auto_recommend_upgrade = 0;
	int enable_new_reward_logic = 0;
	int force_new_iap_reward = 0;
	int disable_achievement = 0;
	int disable_logout_fb = 0;
	int disable_login_fb = 0;
	int enable_text_cheat_button_level = 0;
	int starterpackFailAb = 0;
	int ab_test_desgin_star_gift = 0; // 1: the other canvas of the map
	int enable_show_upgrade_lose = 1;
	int unicorn_popup_show = 1;
	int world_tour_new_live_system = 1;
	bool disableLimitAdsUpgrade = true;
	int enable_time_combo_per_rest = 0;
	int enable_time_combo_per_rest_wkz = 1;
	int default_inter_show_place = 0; // also at places that list_inter_show_place doesn't have
	int enable_api_server_url_ab = 0;

	// --- reports ---
	int enable_inter_tracking = 1;
	int enable_inter_tracking_group_event = 0;
	int enable_tracking_sync_data = 1;
	int enable_basic_info_sync = 1;
	int tracking_level_attempts = 20;

	// --- rating, names, invitations ---
	List<int> countLvRate;
	int max_rate_click_in_version = 1;
	int reward_tut_lollipop = 2;
	int countMapShowInvite = 5;
	int nameMinLength = 3;
	int nameMaxLength = 30;

	// --- deliveries of upgrades ---
	int deliverCostTimeSecs = 60; // old economy: to speed one up costs deliverCostRate gems for each block of so many seconds
	int deliverCostRate = 1;
	int deliverMinTime = 60; // new economy: with at most so many seconds left it costs deliverCostMinTime gems
	int deliverCostMinTime = 1;
	int upgrade_reduce_time_finish = 1200;
	float upgrade_reduce_ratio = 0.5f;
	int total_win_show_upgrade = 4;
	int total_lose_show_upgrade = 2;
	int enable_show_upgrade_rest_order = 4;

	// --- offers ---
	int beginner_pack_show_count = 5;
	int sale_starterpack_beginner = 40;
	int sale_starterpack_beginner_new = 77;
	std::string time_end_change_reward;
	int watch_ad_max_count = 5;
	int watch_ad_interval = 360;
	int watch_ad_no_timer = 1;
	int disable_watch_ads_iap_count = -1;

	// --- boosters ---
	int timeshowAnimBoostsGameplay = 15;
	int recommend_boost_hand_min_level = 10;
	int recommend_boost_lose_count = 2;
	int countLevelNotUseBoost = 2;

	int dailyBonusPushDay = 15;
	int unicorn_popup_show_interval = 2630000;

	// --- hearts ---
	int world_tour_max_live = 5;
	int world_tour_live_refill_interval = 3600;
	int world_tour_live_refill_cost = 250;
	int world_tour_max_watch_ads_per_day = 2;
	int world_tour_reward_live_ads = 1;
	int world_tour_live_refill_buy_reward = 5;
	int heart_infinity_push_hour = 16;
	int heart_infinity_push_min = 50;
	int heart_infinity_push_sec = 0;

	// --- the level ---
	// Gems for the first, second… time that a lost level is continued; the last price holds for all later ones.
	std::vector<int> gemsToContinueWhenNMT{10, 20, 40}; // more time
	std::vector<int> gemsToContinueWhenNMC{10, 20, 40}; // more customers
	std::vector<int> gemsToContinueWhenNSC{10, 20, 40}; // a second chance
	float delayWhenOverTimeMode = 2;
	float delayAfterPressCloseNSCPopupAndLoseGame = 2;
	float delayAutoServeBoost = 0.5f;
	float delayAutoServeBoost_Bubble = 0.5f;
	float boostTimeComboGamePlay = 4.5f;
	float timeComboGamePlay = 3;
	List<ComboTimeConfig> combo_time_config;
	List<ComboTimeConfig> combo_time_config_wkz;

	// --- notifications: how many seconds before or after ---
	int limitTimeUpgradePushNoti = 7200;
	List<int> starterPackPushNoti{86400, 43200, 3600};
	List<int> starterPackV2PushNoti{3600};
	List<int> eventWkzPushNoti{3600};
	List<int> eventQMPushNoti{3600};
	List<int> eventWorldTourPushNoti{3600};
	List<int> eventTeamQuestPushNoti{3600};

	// --- advertisements and exchange ---
	int levelShowNewRestNoAds = 5;
	int limit_watch_ads_game_win = -1; // -1: any number
	int watch_ads_upgrade_limit = 6;
	int upgrade_exchange_rate_default = 50; // coins for a gem
	std::map<int, int> upgrade_exchange_rate_configs; // by restaurant

	int email_gift_code_code_lenght = 10;
	int email_gift_code_email_lenght = 255;
	int email_gift_code_interval = 15;
	int email_gift_code_interval2 = 60;
	int welcome_back_days = 8;
	int levelUnlockPreview = 8;

	// --- rewards ---
	List<GameRewardItem> watch_ad_reward;
	List<GameRewardItem> watch_ad_shop_reward;
	GameRewards reward_tut_fail;
	GameRewards reward_tut_rate;
	GameRewards reward_tut_login;
	GameRewards rewardInvite;
	GameRewards reward_join_newsletter;
	List<GameRewardItem> listUpdateRewardVersion;
	std::string linkUpdateRewardVersionIcon;
	List<GameRewardItem> welcome_back_reward;
	GameRewardItem email_gift_code_reward{REWARD_TYPE::GEM, 20};
	List<WinningStreakModel> winningStreakData;

	// --- names and texts ---
	List<std::string> listDrink;        // dishes that count as drinks
	List<std::string> listDrinkTurkish; // those of restaurant 15
	std::vector<std::string> feedBackComboBox;
	std::vector<std::string> recommend_boost_text;
	std::vector<std::string> comboAvailableGameplayModes; // names of MODE_GAMEPLAY; empty: all
	std::vector<std::string> tipNotAvailableGameplayModes;
	List<TutorialIgnoredData> listIgnoredTut;

	// --- links, versions and variants ---
	std::string link_app_android;
	std::string link_face;
	std::string link_instagram;
	std::string link_email;
	std::string link_policy;
	std::string server_config_file_dev;
	std::string DB_VERSION;
	std::string event_popup_ab_test_variant = "control_group";
	std::string wzk_event_variant;
	std::map<std::string, std::string> apiServerUrlAB; // a command for the game server: the one to send in its place

	// --- the advertising service ---
	std::string iron_source_android_app;
	std::vector<std::string> iron_source_android_instance;

	// --- no rule asks for these ---
	LevelConfigure unlockAchi;
	LevelConfigure iosTrackingUnLock{1, 7, 1};
	int enable_login_apple = 1;
	int enable_preload_reward_video = 1;
	int enable_upgrade_recommend_bubble = 1;
	int enable_upgrade_deliver_time = 0;
	int enable_save_text = 1;
	int disable_achievement_check_app_version = 0;
	int enable_show_upgrade_win = 1;
	int enable_api_tracking = 0;
	int enable_tracking_total_spent = 1;
	List<int> list_tracking_total_spent{20, 30, 50};
	int lvl_login = 9;
	int total_win_show_upgrade2 = 0;
	int watch_ad_time_reset = 86400;
	int upgradeButtonStype = 0;
	int upgradeButtonSwap = 0;
	float unicorn_price = 32;
	int limitChatPushNoti = 7200;
	int eventStartTimePushNoti = 3600;
	GameRewards reward_unlock_level;
	GameRewards reward_unlock_rest;
	int fakeMessageMin = 2;
	int fakeMessageMax = 6;
	int fakeMessageReplayMin = 2;
	int fakeMessageReplayMax = 6;
	int fakeInitCount = 1000;
	std::string link_app_ios;
	std::string server_config_file;
	std::string disable_achievement_version;
	std::string start_version_ab;
	std::string iron_source_ios_app;
	std::vector<std::string> iron_source_ios_instance;
	std::string default_key_reward_video_android;
	std::string default_key_interstitial_android;
	std::string default_key_reward_video_ios;
	std::string default_key_interstitial_ios;
	std::map<std::string, std::string> key_reward_video_android;
	std::map<std::string, std::string> key_interstitial_android;
	std::map<std::string, std::string> key_reward_video_ios;
	std::map<std::string, std::string> key_interstitial_ios;

	RECORD(dailyBonusCfg, upgradeCfg, dailyHappinessCfg, unlockDailyQuest, socialCfg, showStarterPack, unlockShop,
		unlockAchi, unlockEvent, unlockEventQM, unlockProfile, unlockWatchAd, unlockBook, unlockLeaderBoard, unlockWorldTour,
		levelConnectFb, lvl_rate, unlock_ads_double, unlock_ads_dailybonus, unlock_navigation, iosTrackingUnLock,
		levelUnlockNoAds, unlockAdsOfferWall, unlock_server_error, unlock_server_error_user_id, welcome_back_unlock,
		showUpgradePopup, levels_dont_show_nmt_nmc, levels_lose_upgrade_reminder, levels_lose_upgrade_ingre_reminder,
		list_inter_show_place, disable_replay_rest, enableChat, enableChatSticker, enableSpinWheel, enableCoinPack,
		enableInvite, enableWinningStreak, enable_special_offer, enable_starterpack_v2, enable_golden_box,
		enable_dailybonus_missout, enable_inapp_review, enable_update_reward, enable_saved_progress_popup, enable_snow_fx,
		enable_local_notification, enable_inter_ads, enable_watch_ads_shop, enable_no_ads_pack, enable_offer_wall_ads,
		enable_warning_watch_ads, enable_server_error_popup, enable_email_gift_code, enable_quit_game_popup,
		enable_welcome_back, enable_login_apple, enable_preload_reward_video, enable_upgrade_recommend_bubble,
		enable_upgrade_deliver_time, auto_recommend_upgrade, enable_save_text, enable_new_reward_logic, force_new_iap_reward,
		disable_achievement, disable_achievement_check_app_version, disable_logout_fb, disable_login_fb,
		enable_text_cheat_button_level, starterpackFailAb, ab_test_desgin_star_gift, enable_show_upgrade_win,
		enable_show_upgrade_lose, unicorn_popup_show, world_tour_new_live_system, disableLimitAdsUpgrade,
		enable_time_combo_per_rest, enable_time_combo_per_rest_wkz, default_inter_show_place, enable_api_server_url_ab,
		enable_api_tracking, enable_inter_tracking, enable_inter_tracking_group_event, enable_tracking_sync_data,
		enable_basic_info_sync, enable_tracking_total_spent, list_tracking_total_spent, tracking_level_attempts, countLvRate,
		max_rate_click_in_version, lvl_login, reward_tut_lollipop, countMapShowInvite, nameMinLength, nameMaxLength,
		deliverCostTimeSecs, deliverCostRate, deliverMinTime, deliverCostMinTime, upgrade_reduce_time_finish,
		upgrade_reduce_ratio, total_win_show_upgrade, total_win_show_upgrade2, total_lose_show_upgrade,
		enable_show_upgrade_rest_order, beginner_pack_show_count, sale_starterpack_beginner, sale_starterpack_beginner_new,
		time_end_change_reward, watch_ad_max_count, watch_ad_interval, watch_ad_no_timer, watch_ad_time_reset,
		disable_watch_ads_iap_count, timeshowAnimBoostsGameplay, recommend_boost_hand_min_level, recommend_boost_lose_count,
		countLevelNotUseBoost, dailyBonusPushDay, upgradeButtonStype, upgradeButtonSwap, unicorn_popup_show_interval,
		unicorn_price, world_tour_max_live, world_tour_live_refill_interval, world_tour_live_refill_cost,
		world_tour_max_watch_ads_per_day, world_tour_reward_live_ads, world_tour_live_refill_buy_reward,
		heart_infinity_push_hour, heart_infinity_push_min, heart_infinity_push_sec, gemsToContinueWhenNMT,
		gemsToContinueWhenNMC, gemsToContinueWhenNSC, delayWhenOverTimeMode, delayAfterPressCloseNSCPopupAndLoseGame,
		delayAutoServeBoost, delayAutoServeBoost_Bubble, boostTimeComboGamePlay, timeComboGamePlay, combo_time_config,
		combo_time_config_wkz, limitTimeUpgradePushNoti, limitChatPushNoti, eventStartTimePushNoti, starterPackPushNoti,
		starterPackV2PushNoti, eventWkzPushNoti, eventQMPushNoti, eventWorldTourPushNoti, eventTeamQuestPushNoti,
		levelShowNewRestNoAds, limit_watch_ads_game_win, watch_ads_upgrade_limit, upgrade_exchange_rate_default,
		upgrade_exchange_rate_configs, email_gift_code_code_lenght, email_gift_code_email_lenght, email_gift_code_interval,
		email_gift_code_interval2, welcome_back_days, levelUnlockPreview, watch_ad_reward, watch_ad_shop_reward,
		reward_tut_fail, reward_tut_rate, reward_tut_login, rewardInvite, reward_join_newsletter, reward_unlock_level,
		reward_unlock_rest, listUpdateRewardVersion, linkUpdateRewardVersionIcon, welcome_back_reward, email_gift_code_reward,
		winningStreakData, listDrink, listDrinkTurkish, feedBackComboBox, recommend_boost_text, comboAvailableGameplayModes,
		tipNotAvailableGameplayModes, listIgnoredTut, fakeMessageMin, fakeMessageMax, fakeMessageReplayMin,
		fakeMessageReplayMax, fakeInitCount, link_app_android, link_app_ios, link_face, link_instagram, link_email,
		link_policy, server_config_file, server_config_file_dev, DB_VERSION, disable_achievement_version,
		event_popup_ab_test_variant, wzk_event_variant, start_version_ab, apiServerUrlAB, iron_source_android_app,
		iron_source_ios_app, iron_source_android_instance, iron_source_ios_instance, default_key_reward_video_android,
		default_key_interstitial_android, default_key_reward_video_ios, default_key_interstitial_ios,
		key_reward_video_android, key_interstitial_android, key_reward_video_ios, key_interstitial_ios)
};
