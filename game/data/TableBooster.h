#pragma once

#include "game/data/ConfigText.h"
#include "game/data/StoreItemCfg.h"

enum class BOOST_TYPE : int;

// One kind of booster: what it is called, what it costs, and from where on players have it.
struct BoosterItemCfg : StoreItemCfg {
	std::string des;
	int costX1 = 90; // gems for one, two and three
	int costX3 = 180; // also what the shop takes, for as many as rewards says
	int costX2 = 180;
	int costX1New = 0;
	int costNew = 0; // no rule asks for it
	int unlockLvl = 0;
	int unlockRes = 0;
	int rewards = 0; // how many the shop gives for its price
	int rewards_new = 0;
	int is_comming_soon = 0;
	std::string unlockKeyTut; // a tutorial that unlocks it, whatever the level
	int show_order_infor = 0;
	std::string content_info;
	RECORD_OF(StoreItemCfg, des, costX1, costX3, costX2, costX1New, costNew, unlockLvl, unlockRes, rewards, rewards_new,
		is_comming_soon, unlockKeyTut, show_order_infor, content_info)

	// --- nothing calls these yet ---
	int GetPrice() const { return costX3; }
	int GetNumber() const { return rewards; }
	int GetNumberPrePlayBoost() const { return 1; }
	int GetPriceX1() const { return costX1; }
	int GetPriceX2() const { return costX2; }
	int GetPriceX3() const { return costX3; }
};

class TableBooster {
	CONFIG_TABLE(TableBooster, "table_booster.json")
	std::vector<BoosterItemCfg> datas;
	RECORD(datas)

	// Null when there is no row of that kind.
	const BoosterItemCfg* GetBoosterItemCfg(BOOST_TYPE type, bool enableSales = true) const;
};
