#include "game/data/TableStoreCommon.h"

#include "game/data/GameConfigManager.h"

REGISTER_TABLE(TableStoreCommon)

std::shared_ptr<TableStoreCommon> TableStoreCommon::Parse(const ConfigText& file) {
	return file.Read<TableStoreCommon>();
}
