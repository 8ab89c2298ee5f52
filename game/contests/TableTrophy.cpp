#include "game/contests/TableTrophy.h"

#include "game/data/GameConfigManager.h"

REGISTER_TABLE(TableTrophy)

std::shared_ptr<TableTrophy> TableTrophy::Parse(const ConfigText& file) {
	auto table = std::make_shared<TableTrophy>();
	file.Fill(table->datas);
	return table;
}
