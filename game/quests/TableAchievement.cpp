#include "game/quests/TableAchievement.h"

#include "game/data/GameConfigManager.h"

#include <algorithm>

REGISTER_TABLE(TableAchievement)

std::shared_ptr<TableAchievement> TableAchievement::Parse(const ConfigText& file) {
	auto table = std::make_shared<TableAchievement>();
	file.Fill(table->datas);
	std::erase_if(table->datas, [](const AchievementModel& row) { return row.hide == 1; });
	return table;
}

const AchievementModel* TableAchievement::Find(int id) const {
	auto row = std::ranges::find(datas, id, &AchievementModel::idAchi);
	return row == datas.end() ? nullptr : &*row;
}
