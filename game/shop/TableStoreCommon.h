#pragma once

#include "game/data/ConfigText.h"

// Settings of the whole shop.
class TableStoreCommon {
	CONFIG_TABLE(TableStoreCommon, "table_store_common.json")
	int countGameWinToShowNoAds = 0; // won levels between two offers without advertisements
	RECORD(countGameWinToShowNoAds)
};
