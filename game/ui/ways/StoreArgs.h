#pragma once

// The shop's tabs: gem packs, bundles and boosters.
enum class STORE_TYPE : int { IAP = 0, BUNDLE = 1, BOOSTER = 2 };

// Tells the shop what to open.
struct StoreArgs {
	STORE_TYPE storeTab = STORE_TYPE::IAP;
	int mapId = -1; // nothing reads it: the shop is the same for every restaurant
	bool showAll = false; // all bundles at once
};
