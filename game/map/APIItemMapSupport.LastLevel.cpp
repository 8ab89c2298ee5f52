#include "game/level/GameplayManager.h"
#include "game/map/APIItemMapSupport.h"

using Gameplay::GameplayManager;

void APIItemMapSupport::CacheLastLevelPlay() {
	lastLvPlay = LevelConfigure(GameplayManager::CurrentRestaurant, GameplayManager::CurrentLevel, GameplayManager::CurrentClass);
}

void APIItemMapSupport::ClearLastLevelPlay() {
	lastLvPlay.reset();
	needPlayAddKeyAnim = false;
}
