#include "game/economy/TableLollipop.h"

#include "game/data/GameConfigManager.h"
#include "game/economy/APILollipopSupport.h"

REGISTER_TABLE(TableLollipop)

// A row names only the prices that differ from the usual ones.
static void CompletePrices(LollipopConfigure& row) {
	OrderedMap<int, int> costs = {{10800, 10}, {7200, 8}, {3600, 6}, {0, 4}};
	for (auto [seconds, gems] : row.costs_speed_up) {
		costs[seconds] = gems;
	}
	row.costs_speed_up = std::move(costs);
}

std::shared_ptr<TableLollipop> TableLollipop::Parse(const ConfigText& file) {
	auto table = std::make_shared<TableLollipop>();
	file.Fill(table->data);
	for (LollipopConfigure& row : table->data) {
		CompletePrices(row);
	}
	APILollipopSupport::GetConfigureLollipop(table->data);
	return table;
}
