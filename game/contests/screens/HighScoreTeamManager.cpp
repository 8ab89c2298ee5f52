#include "game/contests/screens/HighScoreTeamManager.h"

#include "game/contests/APIHighScoreManager.h"
#include "game/level/GameplayManager.h"
#include "game/ui/screens/WaitingRing.h"

using Gameplay::GameplayManager;

REGISTER(HighScoreTeamManager)

void HighScoreTeamManager::OnStart() {
	APIHighScoreManager::GetTeamHighScore(GameplayManager::CurrentRestaurant, GameplayManager::CurrentClass, GameplayManager::CurrentLevel, GameplayManager::Coin,
		{this, [this, ring = WaitingRing::Show(scrollView->node)](const std::vector<MemberData>& members) { ShowRows(members); }});
}
