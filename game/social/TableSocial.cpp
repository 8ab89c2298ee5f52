#include "game/social/TableSocial.h"

#include "game/data/GameConfigManager.h"

REGISTER_TABLE(TableSocial)

std::shared_ptr<TableSocial> TableSocial::Parse(const ConfigText& file) {
	return file.Read<TableSocial>();
}

const TableSocial& TableSocial::GetRules() {
	static const TableSocial usual;
	auto table = GameConfigManager::Get<TableSocial>();
	return table ? *table : usual;
}
