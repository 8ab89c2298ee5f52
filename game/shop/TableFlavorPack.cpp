#include "game/shop/TableFlavorPack.h"

#include "game/data/GameConfigManager.h"

REGISTER_TABLE(TableFlavorPack)

std::shared_ptr<TableFlavorPack> TableFlavorPack::Parse(const ConfigText& file) {
	auto table = std::make_shared<TableFlavorPack>();
	file.Fill(table->data);
	return table;
}
