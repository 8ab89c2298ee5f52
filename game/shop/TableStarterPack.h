#pragma once

#include "game/data/ConfigText.h"
#include "game/shop/StarterPackItemCfg.h"

// The packs with which restaurants welcome the player, one for each, and how long each kind of them is offered.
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
};

// What follows the beginner's packs.
class TableStarterPackSuper {
	CONFIG_TABLE(TableStarterPackSuper, "table_starter_pack_super.json")
	std::vector<StarterPackItemCfg> configs;
};

class TableStarterPackMega {
	CONFIG_TABLE(TableStarterPackMega, "table_starter_pack_mega.json")
	std::vector<StarterPackItemCfg> configs;
};

// Offered after lost levels. The popup takes the gems and the booster that would have helped.
class TableStarterPackFailure {
	CONFIG_TABLE(TableStarterPackFailure, "table_starter_pack_failure.json")
	std::vector<StarterPackItemCfg> configs;
};

// --- nothing calls these yet ---

// Other packs for a trial with part of the players. No trial runs now.
class TableStarterPackAB {
	CONFIG_TABLE(TableStarterPackAB, "table_starter_pack_ab.json")
	int count_down = 86400;
	std::vector<int> showLogic; // levels after which it opens
	std::vector<StarterPackItemCfg> data;
	RECORD(count_down, showLogic, data)
};
