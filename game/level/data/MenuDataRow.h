#pragma once

#include "game/foundation/SmallRecords.h"

#include <map>

// A thing on the menu, which may stand for several dishes: "b" for all burgers.
struct MenuDataItem {
	std::string id;
	std::vector<std::string> serveNames; // the dishes, as the kitchen calls them
	RECORD(id, serveNames)
};

namespace Gameplay {
	// What a restaurant serves, and how orders may be made up. The columns of a MenuDataRow follow both lists.
	struct MenuDataStructure {
		std::vector<MenuDataItem> items;
		std::vector<QuillBarrow::StringArray> idsList; // each the ids of one order: "c", "b"
		RECORD(items, idsList)

		// How the table of levels calls the dishes of an item: "F3, F4". Empty when there is no such item.
		std::string GetSubFoodName(const std::string& id) const;
	};

	// What the customers of one stage order.
	struct MenuDataRow {
		std::vector<QuillBarrow::IntArray> itemsDatas; // for each item, how many of each of its dishes
		std::vector<int> idsListDatas;                 // how many orders of each shape
		int numOT3 = -2; // orders of three dishes; -1: by chance; below: the shapes decide about all orders
		RECORD(itemsDatas, idsListDatas, numOT3)

		int TotalCusByOrdersColumn() const;
		// Both count dishes by the items' ids: how many the stage serves, and how many its orders ask for.
		std::map<std::string, int> SumFoodByType_FoodColumns(const MenuDataStructure& structure) const;
		std::map<std::string, int> SumFoodByType_OrderColumns(const MenuDataStructure& structure) const;
		// Tells which dishes are too few for the orders. Empty when all is well.
		std::string GetMeaningfulErrorMsg(const MenuDataStructure& structure) const;
	};
}
