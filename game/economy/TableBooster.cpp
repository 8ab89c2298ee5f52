#include "game/economy/TableBooster.h"

#include <algorithm>

const BoosterItemCfg* TableBooster::GetBoosterItemCfg(BOOST_TYPE type, bool) const {
	auto row = std::find_if(datas.begin(), datas.end(), [type](const BoosterItemCfg& row) { return row.type == int(type); });
	return row == datas.end() ? nullptr : &*row;
}
