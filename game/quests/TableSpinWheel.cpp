#include "game/quests/TableSpinWheel.h"

#include "game/data/GameConfigManager.h"

REGISTER_TABLE(TableSpinWheel)

std::shared_ptr<TableSpinWheel> TableSpinWheel::Parse(const ConfigText& file) {
	auto table = std::make_shared<TableSpinWheel>();
	file.Fill(table->configs);
	return table;
}
