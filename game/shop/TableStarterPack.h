#pragma once

#include "game/data/ConfigText.h"
#include "game/shop/StarterPackItemCfg.h"

// The packs that a restaurant offers once when it is new, and for how long.
class TableStarterPack {
	CONFIG_TABLE(TableStarterPack, "table_starter_pack.json")
	int mapId = 0;
	int type = 0;
	int count_down = 86400; // seconds for the beginner's pack, the super and the mega one
	int count_down_super = 172800;
	int count_down_mega = 172800;
	int super_pack_discount = 60; // percent, as the popups show it
	int mega_pack_discount = 70;
	std::vector<StarterPackItemCfg> listCfg;
	RECORD(mapId, type, count_down, count_down_super, count_down_mega, super_pack_discount, mega_pack_discount, listCfg)

	int ab_test_logic = 0;
};
