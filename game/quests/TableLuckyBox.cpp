#include "game/quests/TableLuckyBox.h"

#include "game/data/GameConfigManager.h"

REGISTER_TABLE(TableLuckyBox)

std::shared_ptr<TableLuckyBox> TableLuckyBox::Parse(const ConfigText& file) {
	return file.Read<TableLuckyBox>();
}
