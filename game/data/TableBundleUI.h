#pragma once

#include "game/data/AssetModel.h"
#include "game/data/ConfigText.h"

#include <map>

// Where popups, atlases, map backgrounds and sounds are found. AssetBundleSupport takes it over when the table is read.
class TableBundleUI {
	CONFIG_TABLE(TableBundleUI, "table_bundle_ui.json")
	std::map<std::string, std::vector<AssetModel>> data;

	// --- nothing calls these yet ---
	const std::map<std::string, std::vector<AssetModel>>& GetDictAssetModel() const { return data; }
	// For authoring tools: the built-in table of the old economy, whoever plays. AssetBundleSupport doesn't get it.
	static std::shared_ptr<TableBundleUI> LoadLocalCfgEditor();
};
