#include "game/level/data/MenuDataRow.h"

#include "engine/values/Format.h"
#include "engine/values/Strings.h"

#include <algorithm>
#include <numeric>

namespace Gameplay {
	std::string MenuDataStructure::GetSubFoodName(const std::string& id) const {
		std::vector<std::string> names;
		int number = 1; // dishes are counted through all items
		for (const MenuDataItem& item : items) {
			for (size_t i = 0; i < item.serveNames.size(); i++, number++) {
				if (item.id == id) {
					names.push_back("F" + ToText(number));
				}
			}
		}
		return Strings::Join(names, ", ");
	}

	int MenuDataRow::TotalCusByOrdersColumn() const {
		return std::accumulate(idsListDatas.begin(), idsListDatas.end(), 0);
	}

	std::map<std::string, int> MenuDataRow::SumFoodByType_FoodColumns(const MenuDataStructure& structure) const {
		std::map<std::string, int> sums;
		for (size_t i = 0; i < std::min(itemsDatas.size(), structure.items.size()); i++) {
			const std::vector<int>& counts = itemsDatas[i].items;
			sums[structure.items[i].id] += std::accumulate(counts.begin(), counts.end(), 0);
		}
		return sums;
	}

	std::map<std::string, int> MenuDataRow::SumFoodByType_OrderColumns(const MenuDataStructure& structure) const {
		std::map<std::string, int> sums;
		for (size_t i = 0; i < std::min(idsListDatas.size(), structure.idsList.size()); i++) {
			for (const std::string& id : structure.idsList[i].items) {
				sums[id] += idsListDatas[i];
			}
		}
		return sums;
	}

	std::string MenuDataRow::GetMeaningfulErrorMsg(const MenuDataStructure& structure) const {
		std::map<std::string, int> foods = SumFoodByType_FoodColumns(structure);
		std::map<std::string, int> ordered = SumFoodByType_OrderColumns(structure);
		std::vector<std::string> lines;
		for (const MenuDataItem& item : structure.items) {
			auto food = foods.find(item.id);
			if (food != foods.end() && food->second < ordered[item.id]) {
				lines.push_back(Format("The total number of {0} doesn't match. The sum of {1} is {2} but total M1 in NumOrder is {3}.", item.id,
					structure.GetSubFoodName(item.id), ordered[item.id], food->second));
				foods.erase(food);
			}
		}
		return Strings::Join(lines, "\n");
	}
}
