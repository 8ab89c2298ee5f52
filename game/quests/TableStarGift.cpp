#include "game/quests/TableStarGift.h"

#include "game/data/GameConfigManager.h"

REGISTER_TABLE(TableStarGift)

std::shared_ptr<TableStarGift> TableStarGift::Parse(const ConfigText& file) {
	return file.Read<TableStarGift>();
}
