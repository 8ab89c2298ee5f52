#include "game/shop/TableGemSpecialOffer.h"

#include "game/data/GameConfigManager.h"

REGISTER_TABLE(TableGemSpecialOffer)

std::shared_ptr<TableGemSpecialOffer> TableGemSpecialOffer::Parse(const ConfigText& file) {
	return file.Read<TableGemSpecialOffer>();
}
