#pragma once

#include "game/data/ConfigText.h"
#include "game/data/FileConfigure.h"

// The newest content of each restaurant, by download key. AssetBundleGamePlay takes it over when the table is read.
class TableBundleGamePlay {
	CONFIG_TABLE(TableBundleGamePlay, "table_bundle_gameplay.json")
	FileConfigures data;

	// The restaurants whose archive came with the game.
	static FileConfigures ReadOwnArchives();
};
