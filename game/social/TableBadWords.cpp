#include "game/social/TableBadWords.h"

#include "game/data/GameConfigManager.h"

REGISTER_TABLE(TableBadWords)

std::shared_ptr<TableBadWords> TableBadWords::Parse(const ConfigText& file) {
	auto table = std::make_shared<TableBadWords>();
	file.Fill(table->sources);
	return table;
}
