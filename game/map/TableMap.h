#pragma once

#include "game/data/ConfigText.h"
#include "game/data/ItemMapConfigure.h"

// The restaurants of the world map, in the order in which they open. APIItemMapSupport takes them over when the table is read.
class TableMap {
	CONFIG_TABLE(TableMap, "table_map.json")
	std::vector<ItemMapConfigure> listItemMap;

	// --- nothing calls these yet ---
	// For authoring tools: the copy of the old economy, whoever plays.
	static std::shared_ptr<TableMap> LoadLocalCfgEditor();
};
