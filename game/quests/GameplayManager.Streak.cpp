#include "game/level/GameplayManager.h"
#include "game/quests/WinningStreakManager.h"

namespace Gameplay {
	void GameplayManager::ReCheckCoinEarnByWinStreak() {
		CoinByStreak = WinningStreakManager::GetNumCoinBonus(Coin);
		Coin += CoinByStreak;
	}
}
