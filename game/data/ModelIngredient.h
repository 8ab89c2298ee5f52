#pragma once

#include "engine/core/Members.h"

#include <string>
#include <vector>

// The toppings that a level brings.
struct ItemIngredient {
	int level = 0;
	std::vector<std::string> topping;
	RECORD(level, topping)
};

// The toppings of one restaurant, by levels.
struct ModelIngredient {
	int res_id = 0;
	std::vector<ItemIngredient> list_food;
	RECORD(res_id, list_food)
};
