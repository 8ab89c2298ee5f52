#include "game/shop/TableSpecialOffer.h"

#include "game/data/GameConfigManager.h"

REGISTER_TABLE(TableSpecialOffer)

std::shared_ptr<TableSpecialOffer> TableSpecialOffer::Parse(const ConfigText& file) {
	return file.Read<TableSpecialOffer>();
}
