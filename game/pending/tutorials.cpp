#include "game/tutorials/TutorialMapManager.h"

void TutorialMapManager::ForceSaveTutorial(int, int) {}
