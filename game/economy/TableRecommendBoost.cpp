#include "game/economy/TableRecommendBoost.h"

#include "game/data/GameConfigManager.h"

REGISTER_TABLE(TableRecommendBoost)

std::shared_ptr<TableRecommendBoost> TableRecommendBoost::Parse(const ConfigText& file) {
	auto table = std::make_shared<TableRecommendBoost>();
	file.Fill(table->config);
	return table;
}
