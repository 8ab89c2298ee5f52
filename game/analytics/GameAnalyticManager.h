#pragma once

#include "engine/core/OfRun.h"
#include "game/analytics/CURRENCY_CHANGE_LOCATION.h"
#include "game/analytics/EVENT_NAME.h"
#include "game/analytics/GamePosition.h"
#include "game/data/AnalyticDatas.h"

#include <string>

enum class BOOST_TYPE : int;

// The game's side of analytics: every feature reports its events here and asks for the labels of levels that they carry. The reports of
// levels and boosters stand in game/rounds/GameAnalyticManager.Levels.cpp.
class GameAnalyticManager {
public:
	// Values are sent together with the version of the level data, as "db_version".
	static void TrackEvent(const std::string& name, const AnalyticDatas& datas);
	static void TrackEvent(const std::string& name);
	// The same; on the world tour the name begins with "WorldTour_".
	static void TrackEventNew(const std::string& name, const AnalyticDatas& datas);

	// --- where the player is (GameAnalyticManager.Positions.cpp) ---
	// Note the scene, the popup on top ("" when it has closed), and the tab or screen that the player has opened.
	static void TrackScene(const std::string& sceneCode);
	static void TrackPopup(const std::string& popupCode);
	static void TrackPosition(const std::string& pos);
	// The codes of the last scenes, tabs and screens in one text.
	static std::string GetListPopupParams();

	// --- labels of levels (game/level/GameAnalyticManager.Labels.cpp) ---
	// "007"
	static std::string GetLevelFormat(int level);
	// "3_1_007"
	static std::string GetLevelFormat(int rest_id, int tier, int level);
	static std::string GetTrackLvlFormat(int lvl, int tier, int resId);
	// "03_1_007"
	static std::string GetLevelFormat2(int lvl, int tier, int resId);
	// The level being played; a replayed one has the stage 99.
	static std::string GetLevelParamFormat();
	// The name of the level being played in the level data.
	static std::string GetLevelDB();
	// The level last played in the current restaurant.
	static std::string GetTrackLastLvlFormat();
	// The newest restaurant, and how many of its levels are passed.
	static std::string GetCurrentLvlFormat();
	// Adds the last two labels, as "last_lvl" and "current_lvl".
	static void AddParamLevel(AnalyticDatas& datas);
	// The level being played; endless and replayed ones end with "_EL".
	static std::string GetLastLevelPlayed();
	// The version of the level data that is loaded; empty without any.
	static std::string GetCurrentGamePlayDBVersion();
	// The level and the stage whose data a replay uses. The list of levels sets them when it starts a replay.
	static inline OfRun<int> replayLevelData{1};
	static inline OfRun<int> replayTierData{1};

	// --- the start ---
	static void StartTimeDownload();
	static void TrackingTimeDownloadFile(const std::string& file_key);
	// Real seconds from the start of the app to the download scene, and to the first level of a new player.
	static inline OfRun<float> TimeSplash;
	static inline OfRun<float> TimeToGameplay;
	// Reports the first, and how long it took from there to the level.
	static void TrackingTimeFirstOpen();

	// --- levels and events ---
	static void TrackingLevelStart();
	static void TrackingEndlessStart();
	// A level of the weekly event is over, and its score was sent.
	static void TrackingEventPlay(int points);
	// A level of the card event begins.
	static void TrackingEventPlayBirthday();
	// How many levels the player has begun since the very first start. At a certain number, that is reported once.
	static void CountLifeTimeAttempts();
	static bool IsTrackLifeTimeAttempts();
	static void SetLifeTimeAttemptsTracking();
	// Steps of the lessons, in the first four restaurants.
	static void TrackingGameplayTutorialStep(int rest, int level, int stage, int stepIndex, const std::string& key);
	static void TrackingMapTutorialStep(int rest, int level, int stage, int stepIndex, const std::string& key);

	// User properties: the level won, lost or played last.
	static void SetLastLevelWin(int rest_id, int tier, int level);
	static void SetLastLevelLose(int rest_id, int tier, int level);
	static void SetLastLevelWinWorldTour(int rest_id, int tier, int level);
	static void SetLastLevelLoseWorldTour(int rest_id, int tier, int level);
	static void TrackLastLevelPlayedWKZ();
	static void SetDBVersionProperty();
	static void SetDeviceRamProperty();

	// Count an advertisement that was watched, and report where.
	static void CountAds();
	static void TrackWatchAdsEvent(const std::string& location);

	// --- boosters ---
	// How often each was used in the level being played, until its report is sent.
	static void CountUseBoostGamePlay(BOOST_TYPE type);
	static int GetBoostUsing(BOOST_TYPE type);
	static void ResetSessionGameplay();
	// Where the player uses boosters, and where he gets them. Reports name these places.
	static inline OfRun<std::string> useBoostInLocation;
	static inline OfRun<CURRENCY_CHANGE_LOCATION> boostChangeLocation{CURRENCY_CHANGE_LOCATION::GAMEPLAY};
	static void SetUseBoostInLocation();
	// "GAMEPLAY" in a level, "MAP" elsewhere.
	static std::string GetTrackingLocation();
	static void SetBoostChangeLocation(CURRENCY_CHANGE_LOCATION location);
	// The boosters that the player has, as user properties.
	static void SetBoostProperty();

	// --- nothing calls these yet ---
	// The event is called like its value here.
	static void TrackEvent(EVENT_NAME name, const AnalyticDatas& datas);
};
