#pragma once

#include <string>
#include <vector>

// What one customer asks for: the names of one to three dishes.
using FoodOrder = std::vector<std::string>;
using FoodOrders = std::vector<FoodOrder>;
