#pragma once

#include "game/data/ConfigText.h"

// How hearts come back. Times are seconds.
struct HeartCfg {
	int hStart = 0; // when the day's time with unlimited hearts begins, by the device's clock
	int sStart = 0;
	int mStart = 0;
	int durationInfinity = 0; // how long it lasts; 0: there is none
	int durationRestore = 0;  // for one heart
	int costX1 = 0; // not in use
	int costX1New = 0;
	int limitInfinity = 0; // the most that a player can have of unlimited hearts; 0: there is no limit
	int heartVideo = 1;    // for watching a video
	int heartBuyGem = 1;   // for gems
	RECORD(hStart, sStart, mStart, durationInfinity, durationRestore, costX1, costX1New, limitInfinity, heartVideo, heartBuyGem)
};

// Settings of the hearts.
class TableStore {
	CONFIG_TABLE(TableStore, "table_store.json")
	HeartCfg heartCfg;
	RECORD(heartCfg)
};
