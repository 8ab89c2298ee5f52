#include "game/data/APIItemMapSupport.h"
#include "game/data/PlayedLevel.h"

void APIItemMapSupport::CacheLastLevelPlay() {
	lastLvPlay = LevelConfigure(PlayedLevel::CurrentRestaurant, PlayedLevel::CurrentLevel, PlayedLevel::CurrentClass);
}

void APIItemMapSupport::ClearLastLevelPlay() {
	lastLvPlay.reset();
	needPlayAddKeyAnim = false;
}
