#include "game/data/TableBundleUI.h"

#include "game/data/AssetBundleSupport.h"
#include "game/data/GameConfigManager.h"

REGISTER_TABLE(TableBundleUI)

static std::shared_ptr<TableBundleUI> Read(const ConfigText& file) {
	auto table = std::make_shared<TableBundleUI>();
	file.Fill(table->data);
	return table;
}

std::shared_ptr<TableBundleUI> TableBundleUI::Parse(const ConfigText& file) {
	std::shared_ptr<TableBundleUI> table = Read(file);
	AssetBundleSupport::GetListUIModel(table->data);
	return table;
}

// --- nothing calls these yet ---

std::shared_ptr<TableBundleUI> TableBundleUI::LoadLocalCfgEditor() {
	return Read(ConfigText::FindLocal(ConfigText::OLD_ECONOMY, FILE_NAME));
}
