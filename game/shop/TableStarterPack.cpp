#include "game/shop/TableStarterPack.h"

#include "game/data/GameConfigManager.h"

REGISTER_TABLE(TableStarterPack)
REGISTER_TABLE(TableStarterPackSuper)
REGISTER_TABLE(TableStarterPackMega)
REGISTER_TABLE(TableStarterPackFailure)

// Unlike in other tables, keys count only when they are spelt exactly like the fields.
std::shared_ptr<TableStarterPack> TableStarterPack::Parse(const ConfigText& file) {
	std::optional<TableStarterPack> table = Json::ReadPlain<TableStarterPack>(file.text, file.source);
	return table ? std::make_shared<TableStarterPack>(std::move(*table)) : nullptr;
}

template <class Table>
static std::shared_ptr<Table> ReadRows(const ConfigText& file) {
	auto table = std::make_shared<Table>();
	file.Fill(table->configs);
	return table;
}

std::shared_ptr<TableStarterPackSuper> TableStarterPackSuper::Parse(const ConfigText& file) {
	return ReadRows<TableStarterPackSuper>(file);
}

std::shared_ptr<TableStarterPackMega> TableStarterPackMega::Parse(const ConfigText& file) {
	return ReadRows<TableStarterPackMega>(file);
}

std::shared_ptr<TableStarterPackFailure> TableStarterPackFailure::Parse(const ConfigText& file) {
	return ReadRows<TableStarterPackFailure>(file);
}

// --- nothing calls these yet ---

REGISTER_TABLE(TableStarterPackAB)

std::shared_ptr<TableStarterPackAB> TableStarterPackAB::Parse(const ConfigText& file) {
	return file.Read<TableStarterPackAB>();
}
