#pragma once

#include "game/data/LevelConfigure.h"
#include "game/map/ItemMapConfigure.h"

#include <optional>

// The restaurants of the world map, in the order in which they open one after the other, and what the player has reached
// in each. Positions count from 1, indexes from 0. Rows are pointers into the list: they are good for one call, since
// the table may be loaded anew.
class APIItemMapSupport {
public:
	static inline std::vector<ItemMapConfigure> ListItemMap;
	static inline std::vector<int> ListIdMap; // their ids
	// Takes the map table's rows.
	static void GetConfigureMap(std::vector<ItemMapConfigure> listItemMap);

	// --- what the table says; null, 0, empty or false for a restaurant that it doesn't have ---
	static const ItemMapConfigure* GetDataRest(int idRest);
	// Levels and stages. Unknown restaurants have 1 stage.
	static int GetMaxLevelRestaurant(int idRestaurant);
	static int GetMaxStageRestaurant(int idRestaurant);
	// The stars that can be won there.
	static int GetTotalStar(int idRest) { return GetMaxLevelRestaurant(idRest) * GetMaxStageRestaurant(idRest); }
	static int GetNumRestaurant() { return int(ListItemMap.size()); }
	// The keys that open the next restaurant.
	static int GetKeyRequireToUnlockRest(int idRest);
	static int GetNumKeyToUnlockRest(int idRest) { return GetKeyRequireToUnlockRest(idRest); }
	static bool IsUseNewDBReplay(int mapId);
	static int GetStartDataLevelReplay(int idRest);
	static std::string GetUrlAvatarMap(int idRest);
	static std::string GetUrlAvatarLockMap(int idRest);
	static const GameRewards* GetRewardUnlockRest(int restId);
	static const GameRewards* GetRewardLastStage(int restId);
	// How many levels can be played with the keys that the player has.
	static int GetLevelShowByKey(int idRest);
	static bool CheckHasLevelAfter(int idRest, int levelCheck);

	// --- the gates in its list of levels ---
	// -1 when there is no gate at this level.
	static int GetIndexStageUnlockByLevel(int rest_id, int level);
	static int GetNumKeyRequireLevel(int level, int idRest);
	static const GameRewards* GetRewardByLevel(int restId, int level);
	static bool HasRewardByLevel(int restId, int level);
	static bool IsLastStageUnlock(int rest_id, int level);

	// --- the order of the map; -1 for a restaurant or place that isn't there ---
	static int GetIndexResById(int idRes);
	static int GetIdRestaurantByIndex(int index);
	// The one that this restaurant's keys open, and the one whose keys open this.
	static int GetRestUnlockByIdRest(int idRest);
	static int GetIdPreviousRest(int idRest);
	static bool IsFirstRest(int idRest) { return GetIndexResById(idRest) == 1; }
	static bool IsLastRest(int idRest) { return GetIndexResById(idRest) == GetNumRestaurant(); }
	static int GetFirstRestTaurant() { return GetIdRestaurantByIndex(0); }
	static int GetLastRestaurant() { return GetIdRestaurantByIndex(GetNumRestaurant() - 1); }

	// The name that players see.
	static std::string GetNameRestI18(int restId);
	// The table's own name for it.
	static std::string GetRestaurantName(int idRes);
	static std::string GetRestaurantNameByIndex(int index);

	// --- what the player has reached ---
	// Unlocked, and its content is on the device.
	static bool RestCanPlayNow(int idRest);
	// The first two restaurants come with the app.
	static bool HasLocalResource(int restId);
	static void UpdateKeyUnlockForRest(int idRest);
	static bool PlayerIsPlayRest(int rest_id);
	static bool IsPassThisLevel(int rest_id, int level);
	static int GetTotalStarEarn(int idRest);
	static int GetCurrentKeyRest(int idRest);
	// Enough keys to open the next restaurant, or to open this one.
	static bool CheckEnoughKeyToUnlockRest(int idRest);
	static bool CheckEnoughKeyToUnlockCurrentRest(int idRest);
	// The last restaurant that can be played; 0 when none can.
	static int GetMapToScroll();
	// The last one before the first that can't; -1 when already the first can't.
	static int GetLastRestCanPlayNow();

	// Whether the gift for all keys of a restaurant was taken: 1 or 0.
	static int GetKeyClaimGiftUnlockRest(int restId);
	static void SetKeyClaimGiftUnlockRest(int restId);

	static bool StayOnMap();
	// Some players have done this level's tutorial elsewhere.
	static bool IsIgnoredKeyTut(int rest_id, int level, int tier);

	// --- the level that was played last ---
	static inline std::optional<LevelConfigure> lastLvPlay; // restaurant, level, stage
	static void CacheLastLevelPlay();
	static void ClearLastLevelPlay();
	// It gave a key, which flies to the restaurant when the map opens.
	static inline bool needPlayAddKeyAnim = false;
	// It was started by the button that goes on with the next level.
	static inline bool isPlayFromEasyButton = false;
	static void ResetPlayFromEasyButton() { isPlayFromEasyButton = false; }
	// Winning that stage gives a key. False where the restaurant's levels aren't on this device.
	static bool CheckLevelHasKey(int idRest, int level, int tier);

	// --- the question how the player likes the game ---
	static bool IsShowTutRate(); // it was asked
	static bool IsRate();        // and answered, for this version
	static void CountLevelRate();
};
