#include "game/quests/TableMiniGame.h"

#include "game/data/GameConfigManager.h"

REGISTER_TABLE(TableMiniGame)

std::shared_ptr<TableMiniGame> TableMiniGame::Parse(const ConfigText& file) {
	auto table = std::make_shared<TableMiniGame>();
	file.Fill(table->listItemMini);
	return table;
}
