#include "game/shop/TableBundle.h"

#include "game/data/GameConfigManager.h"

REGISTER_TABLE(TableBundle)

std::shared_ptr<TableBundle> TableBundle::Parse(const ConfigText& file) {
	return file.Read<TableBundle>();
}
