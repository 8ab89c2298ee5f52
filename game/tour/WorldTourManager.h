#pragma once

#include "engine/core/Action.h"
#include "game/foundation/OfPlayer.h"

#include <memory>
#include <string>
#include <vector>

struct WorldTourData;
struct WorldTourEventData;
struct WorldTourFileData;
struct WorldTourRewardData;
namespace Gameplay {
	struct GameplayDataRow;
}

// The world tour, a month's event of the server: it leads through restaurants with three levels each, and each of those can
// be won three times, at the next stage every time. A win brings a star, and stars bring rewards and open further
// restaurants. How far the player is lies in DataWorldTour and DataWorldTourProgress, which WorldTourUserDataManager
// exchanges with the server.
// A level has a number in its restaurant and one on the tour, 1 to 3. "Stage" is how often it was won, 0 to 3; "tier" is the
// one to play, 1 to 3.
class WorldTourManager {
public:
	// --- the event (WorldTourManager.Event.cpp) ---
	// All three are null until the server has told.
	static inline OfRun<std::shared_ptr<WorldTourData>> worldTourData;
	static inline OfRun<std::shared_ptr<std::vector<WorldTourRewardData>>> listWorldTourRewardData; // by rising stars, from 0 on
	static inline OfRun<std::shared_ptr<WorldTourFileData>> worldTourFileData;

	// Asks the server for the tour that runs now. When there is none, worldTourData keeps the last one. onLoaded gets worldTourData, or null
	// when no answer came or nobody is signed in.
	static void FetchEvent(Action<std::shared_ptr<WorldTourData>> onLoaded = {});
	static void FetchRewardConfig(Action<std::shared_ptr<std::vector<WorldTourRewardData>>> onLoaded = {});
	static bool HasAllData() { return worldTourData && listWorldTourRewardData; }
	static const WorldTourEventData* event_data(); // null without a tour

	// The file with the levels' goals. The first reads it into worldTourFileData. The second passes its text on: from this device, or
	// downloaded when the event has a newer one.
	static void LoadWorldTourData();
	static void LoadFileData(Action<std::string> onLoaded);
	static void DownloadFile(Action<std::string> onLoaded);
	static std::string GetFilePath(const std::string& url);
	// The tour's goals for a restaurant's level; null when the level keeps its own.
	static const Gameplay::GameplayDataRow* GetCustomGamePlayDataRow(int rest_id, int lvl, int tier);

	// --- its time ---
	static bool IsUnLock();
	static int GetTimeRemain(); // whole seconds; less than 0 when the tour is over, -1 without one
	static bool IsFinished();
	static void ShowFinishedPopup();
	static void ShowPopupPlayToUnLock(Action<> chooseOkCallBack);
	// Plans the reminders before its end.
	static void CheckPushNoti();

	// --- what was shown ---
	static bool IsShowTut(int event_id = 0); // the lesson is done
	static void SetShowTut(int event_id = 0); // the lesson has begun; this doesn't change IsShowTut
	static bool IsShowTutIntro();
	static void SetShowTutIntro();
	static bool CanShowHelp(); // the map opens the tour by itself, since the player hasn't seen all explanations

	// --- the way (WorldTourManager.Progress.cpp) ---
	static int GetTotalStars(); // that the player has won
	static bool HasStarsForAllGifts();
	// The restaurant's place on the tour, from 1; -1 when it has none.
	static int FindIndexRest(int rest_id);
	// The restaurant's level to play next, which is the one that was won least. Here tier is the stage won, or -1 when all three
	// levels are done.
	struct Level {
		int lvl = -1;
		int tier = -1;
		bool operator==(const Level&) const = default;
	};
	static Level FindRecommendLevel2(int rest_id);
	// What the play button starts: the next level of the furthest restaurant that has one. Without any, rest_id, lvl and tier are -1.
	struct NewestRest {
		int rest_id = -1;
		int lvl = -1;
		int tier = -1; // the stage won
		int max_rest_need_unlock = -1; // the furthest restaurant that is open, even if all its levels are done
		explicit operator bool() const { return rest_id != -1; }
		bool operator==(const NewestRest&) const = default;
	};
	static NewestRest GetNewestRestCanPlay();

	// --- rewards, by their indexes in the list ---
	struct NextReward {
		const WorldTourRewardData* data = nullptr; // null: there is nothing to claim
		int prevIdx = 0;
		int currentIdx = 0;
	};
	static NextReward FindRewardData();
	static int FindProgressIndex(); // the last one that was claimed
	static bool IsClaimIndex(int idx);
	static void SetClaimIndex(int idx); // marks all before it, too

	// --- the level that was chosen last ---
	static inline OfPlayer<int> currentRest{1};
	static inline OfPlayer<int> currentLvl{1}; // its number in the restaurant
	static inline OfPlayer<int> currentTier{1}; // to play
	static inline OfPlayer<int> worldTourLvl{1}; // its number on the tour
	static inline OfPlayer<int> lastRestPlayed{-1}; // where the tour's list opens
	static inline OfPlayer<std::shared_ptr<Gameplay::GameplayDataRow>> currentGamePlayDataRow; // its rules, with the tour's goals
	static inline OfPlayer<bool> playAnimCollectStar; // the level was won, and the tour's screen hasn't shown the star yet

	// From the start of a level of the tour until the map opens the tour again, or another kind of level begins.
	static inline OfPlayer<bool> isPlaying;
	static void SetPlayWorldTour() { isPlaying = true; }
	static void ResetVariables() { isPlaying = false; }
	// Counts the win if it was a level of the tour.
	static void OnGameWin();

	// --- hearts: see WorldTourHeartController ---
	// The tour has hearts of its own. Otherwise its levels cost those of the map.
	static bool IsUseNewLiveSystem();
	// Calls play if the player has a heart for a level. Otherwise a popup offers some.
	static void PlayWithHeart(Action<> play);
	static bool CanWatchAdsHeart(); // videos bring hearts only some times a day
	static void OnWatchAdsHeartSuccess();

	// --- analytics ---
	static void TrackingLevelStart();
	// For analytics: the name of the parameter, and its value for the level that was chosen last, such as "3_1_007".
	static constexpr const char* worldtour_lvl = "worldtour_lvl";
	static std::string GetLevelTrackingFormat();

	// --- nothing calls these yet ---
	static void FetchNewEvent() {} // FetchEvent does it all
	// The restaurant's first level that isn't done, and the tier to play. The tour's screen goes by FindRecommendLevel2.
	static Level FindRecommendLevel(int rest_id);
	static bool CanPlayThisLevel(int rest_id, int lvl); // false for any level
	static bool IsPlayWorldTour() { return isPlaying; }
	static void OnGameLose() {}
	static void TrackingLevelRetry() {}
	static inline OfRun<bool> lastSyncDataState;
};
