#include "game/shop/TableStarterPackV2.h"

#include "game/data/GameConfigManager.h"

REGISTER_TABLE(TableStarterPackV2)

std::shared_ptr<TableStarterPackV2> TableStarterPackV2::Parse(const ConfigText& file) {
	auto table = std::make_shared<TableStarterPackV2>();
	file.Fill(table->data);
	return table;
}
