#include "game/quests/DataDailyBonus.h"

#include "game/data/DataModel.h"

REGISTER_STORE(DataDailyBonus, Progress)
