#include "game/quests/DataDailyTask.h"

#include "game/data/DataModel.h"

REGISTER_STORE(DataDailyTask, Device)
