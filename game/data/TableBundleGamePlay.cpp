#include "game/data/TableBundleGamePlay.h"

#include "game/data/AssetBundleGamePlay.h"
#include "game/data/GameConfigManager.h"

REGISTER_TABLE(TableBundleGamePlay)

std::shared_ptr<TableBundleGamePlay> TableBundleGamePlay::Parse(const ConfigText& file) {
	auto table = std::make_shared<TableBundleGamePlay>();
	file.Fill(table->data);
	AssetBundleGamePlay::GetDataFromFile(table->data);
	return table;
}
