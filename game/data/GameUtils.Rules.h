#pragma once

#include "game/data/LevelConfigure.h"

#include <string>

struct BoosterItemCfg;
enum class BOOST_TYPE : int;

// Rules that the whole game shares: what is unlocked, who the player is, where we are, and what screen this is.
// GameUtils has more headers, one for each topic. What is said here of a level's goals lies in game/level, of the network in game/online,
// of lost levels in game/ads.
namespace GameUtils {
	// --- what a level asks for, by the goal code of its data; false for an unknown code ---
	bool IsLevelCoin(int isFinish);
	bool IsLevelDish(int isFinish);
	bool IsLevelLike(int isFinish);
	bool IsLevelCustomer(int isFinish);
	bool IsLevelTimer(int isFinish);
	bool IsLevelNoBurnt(int isFinish);
	bool IsLevelNoTrash(int isFinish);
	bool IsLevelNoCustomerLeave(int isFinish);

	// --- progress ---
	// The player has got to this level, and has won the restaurant's first one. The stage doesn't matter.
	bool IsFeatureUnlocked(const LevelConfigure& configure);
	bool IsRestaurantUnLocked(int resId);
	// The level was won in all stages that the restaurant has, or in this one.
	bool IsCompletedLevel(int resId, int levelId);
	bool IsCompletedLevel(int resId, int levelId, int tier);

	// --- the player ---
	// Tables, prices and upgrades come in two variants, the economies. An account whose first version was at most 1.4.2 has the
	// old one, all others the new one.
	bool IsNewUserEconomy();
	inline bool isNewUserEco = false; // what the last call answered; nobody reads it yet
	// The player has bought something.
	bool IsPurchasePlayer();

	// --- advertisements between levels ---
	// This player sees none.
	bool IsDisableInterstitial();
	// Notes that this level was lost, if it is the one from which on the settings show them after lost levels.
	void CheckSetKeyGameLose(int restId, int level);

	// --- scenes ---
	std::string GetCurrentScene();
	bool InSceneMap();
	bool InSceneDownloadData();
	bool InSceneGamePlay();

	// --- the screen ---
	bool IsScreenIpad(); // as broad as a tablet's
	int GetNotchTouch(); // the pixels that a notch or round corners take from its width, up to 100

	// --- network ---
	bool HasInternet();
	// The game was told of a server, which may still be silent. Without one, nothing is shown that only a server can give.
	bool HasServer();
	// The command to send to the game server in place of this one; empty: none.
	std::string GetAPIUrlForAB(const std::string& apiUrl);

	// --- boosters ---
	// The player may use at least one.
	bool HasBoosterUnlocked();
	bool IsBoostUnlocked(BOOST_TYPE type);
	// Null when the table has none; a blank one before the table is loaded.
	const BoosterItemCfg* GetBoosterItemCfg(BOOST_TYPE type);

	// --- nothing calls these yet ---
	// By the goal code of its data.
	bool IsHardLevel(int isFinish);
	// The level was won in all stages that the restaurant has.
	bool IsReplayLevel(int resId, int levelId);
	// The coins of the level being played, less APILevelSupport::lastLevelPlayedScore.
	int GetReplayLevelScore();
	bool InSceneStartGame();
	bool IsIphoneX(); // the screen is as long as a phone's
	bool IPhoneX();   // it has a notch or round corners
	// Restaurant 1, level 0 for an unknown one.
	LevelConfigure GetBoosterUnlockLevel(BOOST_TYPE type);
}
