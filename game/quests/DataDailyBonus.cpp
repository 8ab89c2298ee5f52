#include "game/quests/DataDailyBonus.h"

#include "game/data/DataManager.h"

REGISTER_STORE(DataDailyBonus, Progress)

DataDailyBonus& DataDailyBonus::Get() {
	return *DataManager::Get<DataDailyBonus>();
}
