#pragma once

#include "game/shop/TableIAP.h"

enum class BUNDLE_TYPE : int { NORMAL, OFFER_WALL };

// A row of the shop's first tab: a pack of several things, or the way to the offer wall.
struct BundleItemCfg {
	int id = 0;
	std::string name; // a text key
	BUNDLE_TYPE type = BUNDLE_TYPE::NORMAL;
	std::string imgIcon; // in the shop's atlas
	int packageType = 0; // 1: most popular, 2: best value
	int discount = 0;    // percent on the badge
	std::vector<IAPItemCfg> dataCfg; // the first one is what the row gives
	std::vector<IAPItemCfg> promoteDataCfg;
	RECORD(id, name, type, imgIcon, packageType, discount, dataCfg, promoteDataCfg)
};

class TableBundle {
	CONFIG_TABLE(TableBundle, "table_bundle.json")
	std::vector<BundleItemCfg> datas;
	RECORD(datas)
};
