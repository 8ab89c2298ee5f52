#include "game/shop/TableSpecialOfferV2.h"

#include "game/data/GameConfigManager.h"

REGISTER_TABLE(TableSpecialOfferV2)

std::shared_ptr<TableSpecialOfferV2> TableSpecialOfferV2::Parse(const ConfigText& file) {
	return file.Read<TableSpecialOfferV2>();
}
