#pragma once

#include "game/economy/BOOST_TYPE.h"

// Today's quests.
class DailyQuestManager {
public:
	// Reads them anew once other progress was loaded.
	static void ResetInit();
	static void OnGameLoseEvent();

	// What quests ask for.
	static void TrackSpendGem(int gem);
	static void TrackPurchaseBoosterPack();
	static void TrackUseBoosterType(BOOST_TYPE type);
};
