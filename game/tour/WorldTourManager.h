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
	static inline std::shared_ptr<WorldTourData> worldTourData; // null while none is known
	static inline std::shared_ptr<std::vector<WorldTourRewardData>> listWorldTourRewardData; // by rising stars, from the start with 0; likewise
	static inline std::shared_ptr<WorldTourFileData> worldTourFileData; // likewise

	// Asks for the tour that runs now: with a server whose settings have one, and a player who is signed in. Null when there
	// is none.
	static void FetchEvent(Action<std::shared_ptr<WorldTourData>> onLoaded = {});
	static void FetchNewEvent() {} // the map starts; nothing is new then
	static void FetchRewardConfig(Action<std::shared_ptr<std::vector<WorldTourRewardData>>> onLoaded = {});
	static bool HasAllData() { return worldTourData && listWorldTourRewardData; }
	static const WorldTourEventData* event_data(); // null while none is known

	// The file with the levels' goals: its text, from this device if it has the event's version.
	static void LoadWorldTourData();
	static void LoadFileData(Action<std::string> onLoaded);
	static void DownloadFile(Action<std::string> onLoaded);
	static std::string GetFilePath(const std::string& url);
	// What it says of a restaurant's level; null for nothing.
	static const Gameplay::GameplayDataRow* GetCustomGamePlayDataRow(int rest_id, int lvl, int tier);

	// --- its time ---
	static bool IsUnLock();
	static int GetTimeRemain(); // whole seconds, less than 0 when it is over, -1 when there is none
	static bool IsFinished();
	static void ShowFinishedPopup();
	static void ShowPopupPlayToUnLock(Action<> chooseOkCallBack);
	// Plans the reminders before its end.
	static void CheckPushNoti();

	// --- what was shown ---
	static bool IsShowTut(int event_id = 0); // the lesson was done
	static void SetShowTut(int event_id = 0); // notes only that it has begun
	static bool IsShowTutIntro();
	static void SetShowTutIntro();
	static bool CanShowHelp(); // the tour may open by itself to explain itself

	// --- the way (WorldTourManager.Progress.cpp) ---
	static int GetTotalStars(); // that the player has won
	// The restaurant's place on the tour, from 1; -1 when it has none.
	static int FindIndexRest(int rest_id);
	// The level that was won least, and its stage; the stage is -1 when all three are done.
	struct Level {
		int lvl = -1;
		int tier = -1;
		bool operator==(const Level&) const = default;
	};
	static Level FindRecommendLevel2(int rest_id);
	// An older rule: the first level that isn't done, and the tier to play.
	static Level FindRecommendLevel(int rest_id);
	static bool CanPlayThisLevel(int rest_id, int lvl);
	// The restaurant and level that the play button starts: the furthest one. Without any, rest_id, lvl and tier are -1.
	struct NewestRest {
		int rest_id = -1;
		int lvl = -1;
		int tier = -1; // the stage won
		int max_rest_need_unlock = -1; // the furthest one that is open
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
	static void SetClaimIndex(int idx); // with all before it

	// --- the level that was chosen last ---
	static inline OfPlayer<int> currentRest{1};
	static inline OfPlayer<int> currentLvl{1}; // its number in the restaurant
	static inline OfPlayer<int> currentTier{1}; // to play
	static inline OfPlayer<int> worldTourLvl{1}; // its number on the tour
	static inline OfPlayer<int> lastRestPlayed{-1}; // where the tour's list opens
	static inline OfPlayer<std::shared_ptr<Gameplay::GameplayDataRow>> currentGamePlayDataRow; // its rules, with the tour's goals
	static inline OfPlayer<bool> playAnimCollectStar; // it was won, and the tour hasn't shown that yet
	static inline bool lastSyncDataState = false;

	static inline OfPlayer<bool> isPlaying; // one of its levels is on the screen
	static bool IsPlayWorldTour() { return isPlaying; }
	static void SetPlayWorldTour() { isPlaying = true; }
	static void ResetVariables() { isPlaying = false; }
	// Counts the win if one of its levels was played.
	static void OnGameWin();
	static void OnGameLose() {}

	// --- hearts: see WorldTourHeartController ---
	// It has hearts of its own.
	static bool IsUseNewLiveSystem();
	// Plays if there is a heart for it: one of its own, or else of the map's. Otherwise it offers some.
	static void PlayWithHeart(Action<> play);
	static bool CanWatchAdsHeart(); // there are some a day
	static void OnWatchAdsHeartSuccess();

	// --- analytics ---
	static void TrackingLevelStart();
	static void TrackingLevelRetry() {}
	// How analytics events call its level, and that level: "3_1_007".
	static constexpr const char* worldtour_lvl = "worldtour_lvl";
	static std::string GetLevelTrackingFormat();
};
