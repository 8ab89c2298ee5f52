#include "game/quests/DataAchievement.h"

#include "game/data/DataModel.h"

REGISTER_STORE(DataAchievement, Progress)
