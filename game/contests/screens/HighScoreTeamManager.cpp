#include "game/contests/screens/HighScoreTeamManager.h"

#include "game/contests/APIHighScoreManager.h"
#include "game/level/GameplayManager.h"

using Gameplay::GameplayManager;

REGISTER(HighScoreTeamManager)

void HighScoreTeamManager::OnStart() {
	APIHighScoreManager::GetTeamHighScore(GameplayManager::CurrentRestaurant, GameplayManager::CurrentClass, GameplayManager::CurrentLevel, GameplayManager::Coin,
		{this, &HighScoreTeamManager::ShowRows});
}
