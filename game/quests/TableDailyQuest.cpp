#include "game/quests/TableDailyQuest.h"

#include "game/data/GameConfigManager.h"

#include <algorithm>

REGISTER_TABLE(TableDailyQuest)

std::shared_ptr<TableDailyQuest> TableDailyQuest::Parse(const ConfigText& file) {
	return file.Read<TableDailyQuest>();
}

const DailyQuestData* TableDailyQuest::Find(int id) const {
	auto row = std::ranges::find(config, id, &DailyQuestData::id);
	return row == config.end() ? nullptr : &*row;
}
