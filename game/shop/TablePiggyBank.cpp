#include "game/shop/TablePiggyBank.h"

#include "game/data/GameConfigManager.h"

REGISTER_TABLE(TablePiggyBank)

std::shared_ptr<TablePiggyBank> TablePiggyBank::Parse(const ConfigText& file) {
	auto table = std::make_shared<TablePiggyBank>();
	file.Fill(table->configs);
	return table;
}
