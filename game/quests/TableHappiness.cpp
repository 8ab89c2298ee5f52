#include "game/quests/TableHappiness.h"

#include "game/data/GameConfigManager.h"

REGISTER_TABLE(TableHappiness)

std::shared_ptr<TableHappiness> TableHappiness::Parse(const ConfigText& file) {
	return file.Read<TableHappiness>();
}
