#include "game/data/APIItemMapSupport.h"
#include "game/data/PlayedLevel.h"

// What the map remembers of the level that was played last. A level's end notes it, and whether it has given a key (GameUtils::BookMapWin). The
// map's list of levels then opens there, the key flies from there to the gate (MapController::CanRunFxAddKey), and after that it is
// forgotten. After a win without a key, in a level begun by the button for the next one, nothing is noted: the list opens at the next one.

void APIItemMapSupport::CacheLastLevelPlay() {
	lastLvPlay = LevelConfigure(PlayedLevel::CurrentRestaurant, PlayedLevel::CurrentLevel, PlayedLevel::CurrentClass);
}

void APIItemMapSupport::ClearLastLevelPlay() {
	lastLvPlay.reset();
	needPlayAddKeyAnim = false;
}
