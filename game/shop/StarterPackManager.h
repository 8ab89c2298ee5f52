#pragma once

#include "engine/core/Action.h"
#include "engine/values/DateTime.h"
#include "game/foundation/OfPlayer.h"
#include "game/shop/STARTERPACK_TYPE.h"
#include "game/shop/StarterPackItemCfg.h"

struct StarterPackFailModel;

// Every restaurant but the first welcomes the player with packs, one kind after the other: each runs for a time from when
// the map first offers it, and ends when it is taken. Packs against lost levels are in StarterPackManager.Failure.cpp.
class StarterPackManager {
public:
	// --- which one is offered ---
	// Also true for a pack whose time hasn't begun.
	static bool IsAvailable(int resId, STARTERPACK_TYPE& type);
	// The one whose time runs, if there is something in it: buttons and reminders ask this.
	static STARTERPACK_TYPE GetRunningPack(int resId);
	static STARTERPACK_TYPE GetNextPackType(int resId);
	// The pack that the map opens by itself now, and its kind. Begins a new pack's time.
	static std::optional<StarterPackItemCfg> GetCurrentPackData(int resId, STARTERPACK_TYPE& returnPack);
	// Nothing when the restaurant has none of that kind, or an empty one.
	static std::optional<StarterPackItemCfg> FindDataForStarterPack(int resId, STARTERPACK_TYPE type);
	// The template of its popup.
	static const char* GetPopupName(STARTERPACK_TYPE currentPack);

	// When its time ends; DateTime::Max() before that has begun.
	static DateTime GetCounDown(int resId, STARTERPACK_TYPE type);
	static bool IsBuyStarterPack(int resId, STARTERPACK_TYPE type);
	static void OnBuyStarterPack(int resId, STARTERPACK_TYPE type);
	// Counts the levels played since a pack last opened by itself.
	static void IncreaseLevelPlayedCount(int resId);
	static void ResetLevelPlayedCount(int resId);
	// A letter from support has closed the restaurant. Its first pack, if that still runs, opens again after the first level won, for its
	// whole time.
	static void ResetStarterPack(int resId);

	// Plan the reminders when the app is left.
	static void CheckPushNotification();
	static void CheckPushStarterPackV2();

	// --- packs against lost levels ---
	// The player has closed a pack of one booster: the next opens only after another level. The restaurant's own pack waits
	// for more lost ones anyway.
	static inline OfPlayer<bool> isShowPackFail;
	static void ResetShowPackFail() { isShowPackFail = false; }
	// A step of the map's chain of popups. False when nothing opened; onHide comes when it closes.
	static bool CheckShowFailurePack(Action<> onHide);

	// The restaurant's own pack: gems, and the booster that would have helped last time.
	static GameRewards GetFailureRewards(int resId);
	static void IncreaseLevelFailCount(int resId);
	static int GetLeveFailCount(int resId);
	// How often it has opened by itself, with now; -1 when it doesn't open now.
	static int CanAutoPopFailure(int resId);

	// Packs of one booster, by the way in which levels were lost. One at a time is offered, and the map has a button for it.
	static void CountFail();
	static void ResetCountFail();
	// The one that is offered now, and for how many seconds. Ends it when its time is over.
	static std::optional<StarterPackFailModel> GetRunningFailPack(int& timeRemain);
	static void ShowPackFailByModel(const StarterPackFailModel& model, Action<> onHide = {});
	// Notes that the pack was taken.
	static void SetKeyBuyFailPackNew(const StarterPackFailModel& model);
};
