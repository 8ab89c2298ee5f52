#include "game/tutorials/TableTutorialMap.h"

#include "game/data/GameConfigManager.h"

REGISTER_TABLE(TableTutorialMap)

std::shared_ptr<TableTutorialMap> TableTutorialMap::Parse(const ConfigText& file) {
	auto table = std::make_shared<TableTutorialMap>();
	file.Fill(table->datas);
	return table;
}
