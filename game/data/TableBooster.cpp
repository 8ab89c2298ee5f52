#include "game/data/TableBooster.h"

#include "game/data/GameConfigManager.h"

#include <algorithm>

REGISTER_TABLE(TableBooster)

const BoosterItemCfg* TableBooster::GetBoosterItemCfg(BOOST_TYPE type, bool) const {
	auto row = std::find_if(datas.begin(), datas.end(), [type](const BoosterItemCfg& row) { return row.type == int(type); });
	return row == datas.end() ? nullptr : &*row;
}

std::shared_ptr<TableBooster> TableBooster::Parse(const ConfigText& file) {
	return file.Read<TableBooster>();
}
