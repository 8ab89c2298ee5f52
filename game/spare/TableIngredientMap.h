#pragma once

#include "game/data/ConfigText.h"
#include "game/data/ModelIngredient.h"

// Which toppings the levels of each restaurant bring. The game doesn't need it to run, so that no start reads it: whoever wants
// to know loads it, and finds its rows in APILevelSupport, too.
class TableIngredientMap {
	CONFIG_TABLE(TableIngredientMap, "table_ingredient_map.json")
	std::vector<ModelIngredient> datas;
};
