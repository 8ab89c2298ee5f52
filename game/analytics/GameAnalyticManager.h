#pragma once

#include "game/analytics/AnalyticDatas.h"
#include "game/analytics/CURRENCY_CHANGE_LOCATION.h"
#include "game/economy/BOOST_TYPE.h"

#include <string>

// The game's side of analytics: every feature reports its events here and asks for the labels of levels that they carry.
class GameAnalyticManager {
public:
	static void TrackEvent(const std::string& name, const AnalyticDatas& datas = {});
	// The same; on the world tour the name begins with "WorldTour_".
	static void TrackEventNew(const std::string& name, const AnalyticDatas& datas);
	// Where the player is: the scene, the popup on top, and the last tabs and screens. An empty code means no popup.
	static void TrackScene(const std::string& sceneCode);
	static void TrackPopup(const std::string& popupCode);
	static void TrackPosition(const std::string& pos);
	// The codes of the last positions in one text.
	static std::string GetListPopupParams();

	// "007"
	static std::string GetLevelFormat(int level);
	// "3_1_007"
	static std::string GetLevelFormat(int rest_id, int tier, int level);
	// "03_1_007"
	static std::string GetLevelFormat2(int lvl, int tier, int resId);
	// The level being played; a replayed one has the stage 99.
	static std::string GetLevelParamFormat();
	// The name of the level being played in the level data.
	static std::string GetLevelDB();
	// The same of the level last won in the current restaurant.
	static std::string GetTrackLastLvlFormat();
	// The same of the newest restaurant, with its levels passed.
	static std::string GetCurrentLvlFormat();
	// Adds both, as "last_lvl" and "current_lvl".
	static void AddParamLevel(AnalyticDatas& datas);
	// The level being played; endless ones end with "_EL".
	static std::string GetLastLevelPlayed();

	static void StartTimeDownload();
	static void TrackingTimeDownloadFile(const std::string& file_key);
	// Real seconds from the start of the app to the download scene.
	static float TimeSplash;
	// The same to the first level, for one who plays for the first time; and the report of both.
	static inline float TimeToGameplay = 0;
	static void TrackingTimeFirstOpen();

	static void TrackingLevelStart();
	static void TrackingEndlessStart();
	static void CountLifeTimeAttempts();
	// User properties: the level won or lost last.
	static void SetLastLevelWin(int restId, int tier, int level);
	static void SetLastLevelLose(int restId, int tier, int level);

	// One more advertisement was watched, and where.
	static void CountAds();
	static void TrackWatchAdsEvent(const std::string& location);

	// How often a booster was used in the level being played, until its report is sent.
	static int GetBoostUsing(BOOST_TYPE type);
	static void ResetSessionGameplay();

	// Where the next booster is used and paid for: reports of spent boosters tell it.
	static inline std::string useBoostInLocation;
	static inline CURRENCY_CHANGE_LOCATION boostChangeLocation = CURRENCY_CHANGE_LOCATION::GAMEPLAY;
	static void SetUseBoostInLocation();
	static void SetBoostChangeLocation(CURRENCY_CHANGE_LOCATION location);
	// The boosters that the player has, as user properties.
	static void SetBoostProperty();
};
