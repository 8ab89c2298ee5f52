#pragma once

namespace Social::Guild {
	// What levels and daily quests add to the team's quest. Its source is GuildQuestManager.Scores.cpp.
	class GuildQuestTracking {
	public:
		static void TrackCoinEarned(int coins);
		static void TrackCustomersServed(int customers);
		static void TrackStarWon(int stars);
		static void TrackTipEarned(int coins);
		static void TrackWinLevelWithoutBurning(int levels);
		static void TrackWinLevelWithoutTrash(int levels);
		static void TrackWinLevelWithoutCusLeft(int levels);
		static void TrackDishServed(int dishes); // without drinks
		static void TrackDrinkServed(int drinks);
		static void TrackDailyQuestCompleted();
	};
}
