#include "game/shop/TableCoinPack.h"

#include "game/data/GameConfigManager.h"

REGISTER_TABLE(TableCoinPack)

std::shared_ptr<TableCoinPack> TableCoinPack::Parse(const ConfigText& file) {
	return file.Read<TableCoinPack>();
}
