/*
 * Fills a new table from its file and gives the same rows to APILevelSupport's static list.
 */
#include "game/spare/TableIngredientMap.h"

#include "game/data/APILevelSupport.h"

std::shared_ptr<TableIngredientMap> TableIngredientMap::Parse(const ConfigText& file) {
	auto table = std::make_shared<TableIngredientMap>();
	file.Fill(table->datas);
	APILevelSupport::ListIngredient = table->datas;
	return table;
}
