#include "game/data/TableGlobal.h"

#include "game/data/GameConfigManager.h"
#include "game/foundation/Logger.h"

REGISTER_TABLE(TableGlobal)

std::shared_ptr<TableGlobal> TableGlobal::Parse(const ConfigText& file) {
	Logger::Instance()->Debug<TableGlobal>("LoadCfg {0}", file.source);
	return file.Read<TableGlobal>();
}
