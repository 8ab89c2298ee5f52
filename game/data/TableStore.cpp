#include "game/data/TableStore.h"

#include "game/data/GameConfigManager.h"

REGISTER_TABLE(TableStore)

std::shared_ptr<TableStore> TableStore::Parse(const ConfigText& file) {
	return file.Read<TableStore>();
}
