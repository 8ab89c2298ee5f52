#include "game/shop/TableFailurePack.h"

#include "game/data/GameConfigManager.h"

REGISTER_TABLE(TableFailurePack)

std::shared_ptr<TableFailurePack> TableFailurePack::Parse(const ConfigText& file) {
	auto table = std::make_shared<TableFailurePack>();
	file.Fill(table->configs);
	return table;
}
