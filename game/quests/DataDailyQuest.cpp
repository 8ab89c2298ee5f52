#include "game/quests/DataDailyQuest.h"

#include "game/data/DataModel.h"

REGISTER_STORE(DataDailyQuest, Progress)
