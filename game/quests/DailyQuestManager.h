#pragma once

#include "game/economy/BOOST_TYPE.h"

// Today's quests.
class DailyQuestManager {
public:
	// Reads them anew once other progress was loaded.
	static void ResetInit();
	static void OnGameLoseEvent();
	static void OnGameWinEvent();

	// What quests ask for.
	static void TrackGetKeyForXLevel(int restaurant, int level);
	static void TrackCollectKeys();
	static void TrackEarnStars();
	static void TrackEarnStarsInRest(int restaurant);
	static void TrackReachXStarLevel(int restaurant, int level, int stage);
	static void TrackReachXStarLevelNew(int restaurant, int level, int stage);
	static void TrackServeCustomer(int customers);
	static void TrackServeCustomersInRest(int restaurant, int customers);
	static void TrackEarnCoins(int coins);
	static void TrackEarnCoinInRest(int restaurant, int coins);
	static void TrackAddTopping(int toppings);
	static void TrackAddToppingInRest(int restaurant, int toppings);
	static void TrackMakeCombo5(int combos);
	static void TrackSpendGem(int gem);
	static void TrackWatchAd();
	static void TrackPurchaseBoosterPack();
	static void TrackUseBoosterType(BOOST_TYPE type);
	static void TrackUseBooster();
};
