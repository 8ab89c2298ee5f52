#include "game/quests/TableDailyBonus.h"

#include "game/data/GameConfigManager.h"

REGISTER_TABLE(TableDailyBonus)

std::shared_ptr<TableDailyBonus> TableDailyBonus::Parse(const ConfigText& file) {
	auto table = std::make_shared<TableDailyBonus>();
	file.Fill(table->datas);
	return table;
}
