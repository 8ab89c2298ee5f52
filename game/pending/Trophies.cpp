#include "game/quests/APIUserTrophyManager.h"

void APIUserTrophyManager::GetPlayerTrophy(Action<> onloaded, Action<>) {
	dicPlayerTrophy.emplace();
	onloaded();
}
