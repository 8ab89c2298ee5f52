#include "game/shop/TableFakeIAP.h"

#include "game/data/GameConfigManager.h"

REGISTER_TABLE(TableFakeIAP)

std::shared_ptr<TableFakeIAP> TableFakeIAP::Parse(const ConfigText& file) {
	return file.Read<TableFakeIAP>();
}
