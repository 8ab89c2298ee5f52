#include "game/services/TableLanguage.h"

#include "game/data/GameConfigManager.h"

REGISTER_TABLE(TableLanguage)

std::shared_ptr<TableLanguage> TableLanguage::Parse(const ConfigText& file) {
	return file.Read<TableLanguage>();
}
