#pragma once

#include "engine/core/Members.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The tabs of the upgrade screen. Rules that take a tab take Invalid for any.
enum class UpgradeTab : int { Invalid = -1, Ingredient = 0, Machine = 1 };

// One level of one kitchen item: what it costs and what it does. An item is all the rows with the same id.
struct UpgradeData {
	int id = 0;
	std::string name;
	std::string configName; // the item's name in the kitchen
	int level = 0;          // from 1, which the player has from the start
	int burnTime = 0;       // seconds
	int capacity = 0;
	int cookTime = 0; // seconds
	int costCoin = 0;
	int costGem = 0;
	int waittingTime = 0;       // seconds until it is delivered; 0: at once
	int foodPrice = 0;          // coins that it adds to a dish
	std::vector<int> targetIds; // other items that rise with it
	std::string image;
	int recommend = 0; // 0: never; otherwise lower ones first. In an event restaurant the level from which the row holds.
	int unlockAt = 0;  // the restaurant's level from which it can be bought
	int row = 0;
	int col = 0;
	int hide = 0; // 1: not shown; another item raises it
	UpgradeTab tab = UpgradeTab::Ingredient;
	float iconWidth = 0;
	float iconHeight = 0;
	float iconPosX = 0;
	float iconPosY = 0;
	std::string name_prefix; // the table's previousMulti; only on the copies in lists of deliveries
	RECORD(id, name, configName, level, burnTime, capacity, cookTime, costCoin, costGem, waittingTime, foodPrice, targetIds, image,
		recommend, unlockAt, row, col, hide, tab, iconWidth, iconHeight, iconPosX, iconPosY, name_prefix)
};

// All that can be upgraded in one restaurant.
struct UpgradeCfg {
	int isEventRest = 0; // 1: items rise with the level being played, not by purchases
	int exchangeRate = 10;
	int paddingTop = 20;
	int priceBarSize = 123;
	std::string previousMulti; // stands in the text keys of the items' names
	std::optional<std::vector<UpgradeData>> datas;
	RECORD(isEventRest, exchangeRate, paddingTop, priceBarSize, previousMulti, datas)

	// The table has no list of rows.
	bool IsNullOrEmtyDatas() const { return !datas; }
	// How many levels the item of this name has; 3 without rows.
	static int UpgradeNumber(const std::vector<UpgradeData>* rows, std::string_view configName);
};
