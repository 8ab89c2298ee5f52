#include "game/level/GameplayDataManager.h"

#include "engine/core/Time.h"
#include "engine/values/Format.h"
#include "engine/values/OrderedMap.h"
#include "engine/values/Random.h"
#include "game/foundation/TransformExtension.h"
#include "game/foundation/Utilities.Collections.h"
#include "game/foundation/Utilities.Logs.h"
#include "game/level/ConfigsManager.h"
#include "game/level/GameplayManager.h"
#include "game/level/LevelFaults.h"
#include "game/level/testers/Hero.h"

#include <algorithm>

namespace Utilities = QuillBarrow::Utilities;
using Utilities::ShuffleList;

namespace Gameplay {
	namespace {
		constexpr int TIMED_ORDERS = 50;

		// Deals dishes until all have been on the table, then mixes them again.
		class FoodPool {
		public:
			explicit FoodPool(std::vector<std::string> foods) : foods(std::move(foods)), next(this->foods.size()) {
				if (this->foods.empty()) {
					throw Error("The level's data has no dishes.");
				}
			}

			std::string Draw() {
				if (next >= foods.size()) {
					TransformExtension::Shuffle(foods);
					TransformExtension::Shuffle(foods);
					next = 0;
				}
				return foods[next++];
			}

		private:
			std::vector<std::string> foods;
			size_t next;
		};

		// Chooses an order that gets three dishes: one in each group of four, and beyond those the first that has fewer.
		FoodOrder& ChooseLargeOrder(FoodOrders& orders, int index) {
			int place = Random::Range(4 * index, 4 * index + 3);
			if (place < int(orders.size())) {
				return orders[place];
			}
			auto small = std::find_if(orders.begin(), orders.end(), [](const FoodOrder& order) { return order.size() < 3; });
			if (small == orders.end()) {
				throw Error("The level's data asks for more orders of three dishes than there are orders.");
			}
			return *small;
		}

		[[noreturn]] void RaiseWrongColumns() {
			throw Error("DB for this level is configed incorrectly.");
		}

		// The dishes of one of the menu's items, each as often as its column says.
		std::vector<std::string> ListFoods(const MenuDataRow& menu, const MenuDataStructure& structure, size_t index) {
			static const MenuDataItem none;
			const MenuDataItem& item = index < structure.items.size() ? structure.items[index] : none;
			const QuillBarrow::IntArray& column = menu.itemsDatas[index];
			std::vector<std::string> foods;
			for (size_t i = 0; i < column.items.size(); i++) {
				if (column.items[i] > 0 && i >= item.serveNames.size()) {
					RaiseWrongColumns();
				}
				for (int count = 0; count < column.items[i]; count++) {
					foods.push_back(item.serveNames[i]);
				}
			}
			return foods;
		}

		using FoodsByItem = OrderedMap<std::string, std::vector<std::string>>; // of the menu

		// All dishes that the columns ask for, mixed.
		FoodsByItem MixFoods(const MenuDataRow& menu, const MenuDataStructure& structure) {
			FoodsByItem foods;
			for (size_t i = 0; i < menu.itemsDatas.size(); i++) {
				std::vector<std::string> names = ListFoods(menu, structure, i);
				if (i < structure.items.size()) {
					foods[structure.items[i].id] = std::move(names);
				}
			}
			for (auto& [id, names] : foods) {
				ShuffleList(names);
			}
			return foods;
		}

		// A dish of each item, or nothing when one of them is used up. An item without a column of its own is a single dish, and never is.
		std::optional<FoodOrder> TakeOrder(const std::vector<std::string>& items, FoodsByItem& foods, const GameplayDataManager::Stuffs& defaults) {
			FoodOrder order;
			for (const std::string& id : items) {
				auto names = foods.find(id);
				if (names == foods.end()) {
					order.push_back(defaults.GetDefaultName(id));
				} else if (!names->second.empty()) {
					order.push_back(names->second.front());
					names->second.erase(names->second.begin());
				} else {
					return std::nullopt;
				}
			}
			ShuffleList(order);
			return order;
		}

		void TellOrders(const std::string& text) {
			if (Hero::Has(&Hero::logGenerateOrdersDetail)) {
				Log::Info(text);
			}
		}

		std::string DescribeFoods(const std::vector<std::string>& foods) {
			return Utilities::CreateLogContent_List(foods).value_or("");
		}

		// An additional customer orders what another one has ordered.
		FoodOrder CopyOrder(const FoodOrders& orders, int count) {
			FoodOrder copy = orders[Random::Range(0, count)];
			ShuffleList(copy);
			return copy;
		}

		void FitToCustomers(FoodOrders& orders, int customers) {
			const int count = int(orders.size());
			if (count < customers) {
				if (count == 0) {
					throw Error("The level's data has customers but no orders.");
				}
				Random::Seed(uint64_t(Time::real)); // also for everything else that is random from here on
				for (int i = count; i < customers; i++) {
					orders.push_back(CopyOrder(orders, count));
				}
			} else if (customers >= 1) {
				orders.erase(orders.begin(), orders.begin() + (count - customers));
			}
		}
	}

	FoodOrders GameplayDataManager::GenerateOrders(const MenuDataRow* menuDataRow) {
		if (GameplayManager::IsEndless) {
			return GenerateOrders_Endless();
		}
		const MenuDataRow* menu = menuDataRow ? menuDataRow : GetCurrentMenuDataRow();
		const GameplayDataRow* row = GetCurrentGameplayDataRow();
		if (!menu || !row) {
			throw Error("No orders can be made before a level was chosen.");
		}
		MenuDataRow chosen = *menu;
		chosen.numOT3 = Hero::GetNumberOfOT3(menu->numOT3);
		try {
			return GenerateOrders(chosen, *row);
		} catch (const std::exception& error) {
			LevelFaults::show(error.what());
			throw Error(Format("{0}, level {1}, stage {2}: {3}", Filepath(GameplayManager::CurrentRestaurant), GameplayManager::CurrentLevel,
				GameplayManager::CurrentClass, error.what()));
		}
	}

	FoodOrders GameplayDataManager::GenerateOrders(const MenuDataRow& menu, const GameplayDataRow& row) {
		const MenuDataStructure& structure = ConfigsManager::Instance()->GetRestConfig().menuDataStructure;
		if (row.IsModeTime()) {
			if (auto orders = GenerateOrdersForLevelTime(menu, row, structure)) {
				return std::move(*orders);
			}
		}
		if (menu.numOT3 >= -1) {
			return GenerateFinalOrdersWithNumberOfOT3(menu, row, structure);
		}
		FoodOrders orders = GenerateOrders_OldCases(menu, structure);
		FitToCustomers(orders, row.numCus);
		ShuffleList(orders);
		return orders;
	}

	// Every item of the menu comes about as often as the others, however many dishes it stands for.
	FoodOrders GameplayDataManager::GenerateOrders_Endless() {
		const std::vector<MenuDataItem>& items = ConfigsManager::Instance()->GetRestConfig().menuDataStructure.items;
		size_t dishes = 0;
		for (const MenuDataItem& item : items) {
			dishes += item.serveNames.size();
		}
		if (dishes == 0) {
			throw Error("The restaurant has no dishes.");
		}
		const size_t average = (dishes + items.size() - 1) / items.size();
		std::vector<std::string> pool;
		for (const MenuDataItem& item : items) {
			const size_t count = item.serveNames.empty() ? 0 : std::max(average, item.serveNames.size());
			for (size_t i = 0; i < count; i++) {
				pool.push_back(item.serveNames[i % item.serveNames.size()]);
			}
		}
		ShuffleList(pool);

		FoodOrders orders;
		size_t next = 0;
		for (int remaining = ConfigsManager::Instance()->Main()._MinOrderNumberEndless; remaining > 0;) {
			FoodOrder order(Random::Range(1, 4));
			for (std::string& dish : order) {
				dish = pool[next++];
				if (next == pool.size()) {
					ShuffleList(pool);
					next = 0;
				}
			}
			remaining -= int(order.size());
			orders.push_back(std::move(order));
		}
		return orders;
	}

	std::optional<FoodOrders> GameplayDataManager::GenerateOrdersForLevelTime(const MenuDataRow& menuRow, const GameplayDataRow& gpRow, const MenuDataStructure& structure) {
		if (gpRow.numCus >= 1 || menuRow.numOT3 <= -2) {
			return std::nullopt;
		}
		NeedToKeepNumberOT3InLevelTime = menuRow.numOT3 >= 0;
		const int largeOrders = menuRow.numOT3 >= 0 ? menuRow.numOT3 : Random::Range(0, 20);
		FoodPool pool(GetListFoodsFromNumFoodsColumnOfMenuDB(menuRow, structure));

		FoodOrders orders(TIMED_ORDERS);
		for (FoodOrder& order : orders) {
			const int size = Random::Range(0, 100) < 50 ? 1 : 2;
			for (int i = 0; i < size; i++) {
				order.push_back(pool.Draw());
			}
		}
		for (int i = 0; i < largeOrders; i++) {
			FoodOrder& order = ChooseLargeOrder(orders, i);
			while (order.size() < 3) {
				order.push_back(pool.Draw());
			}
		}
		return orders;
	}

	FoodOrders GameplayDataManager::GenerateFinalOrdersWithNumberOfOT3(const MenuDataRow& menu, const GameplayDataRow& gp, const MenuDataStructure& structure) {
		std::vector<std::string> foods = GetListFoodsFromNumFoodsColumnOfMenuDB(menu, structure);
		TransformExtension::Shuffle(foods);
		std::optional<FoodOrders> orders = GenerateNullOrdersWithNumberOfOT3(int(foods.size()), gp.numCus, menu.numOT3);
		if (!orders) {
			throw Error(Format("OT3 is invalid!\nDetail: GenerateFinalOrdersWithNumberOfOT3 failed. Total food ={0}, Total cus = {1}, OT3 = {2}",
				foods.size(), gp.numCus, menu.numOT3));
		}
		auto next = foods.begin();
		for (FoodOrder& order : *orders) {
			for (std::string& dish : order) {
				dish = *next++;
			}
		}
		TransformExtension::Shuffle(*orders);
		return *std::move(orders);
	}

	std::optional<FoodOrders> GameplayDataManager::GenerateNullOrdersWithNumberOfOT3(int totalFoods, int totalCus, int numberOfOT3) {
		std::optional<BubbleCounts> counts = GetNumberOfBubbleByTypes(totalFoods, totalCus, numberOfOT3);
		if (!counts) {
			return std::nullopt;
		}
		FoodOrders orders(size_t(counts->ones), FoodOrder(1));
		orders.insert(orders.end(), size_t(counts->twos), FoodOrder(2));
		orders.insert(orders.end(), size_t(counts->threes), FoodOrder(3));
		return orders;
	}

	std::optional<GameplayDataManager::BubbleCounts> GameplayDataManager::GetNumberOfBubbleByTypes(int totalFoods, int totalCus, int numberOfOT3) {
		if (numberOfOT3 >= 0) {
			return GetNumberOfBubbleByTypesWithCore(totalFoods, totalCus, numberOfOT3);
		}
		std::vector<BubbleCounts> solutions;
		for (int threes = 0; threes <= totalCus; threes++) {
			if (auto counts = GetNumberOfBubbleByTypesWithCore(totalFoods, totalCus, threes)) {
				solutions.push_back(*counts);
			}
		}
		if (solutions.empty()) {
			return std::nullopt;
		}
		return solutions[Random::Range(0, int(solutions.size()))];
	}

	std::optional<GameplayDataManager::BubbleCounts> GameplayDataManager::GetNumberOfBubbleByTypesWithCore(int totalFoods, int totalCus, int numberOfOT3) {
		const int others = totalCus - numberOfOT3;
		const int twos = totalFoods - totalCus - 2 * numberOfOT3;
		if (others < 0 || twos < 0 || twos > others) {
			return std::nullopt;
		}
		return BubbleCounts{others - twos, twos, numberOfOT3};
	}

	FoodOrders GameplayDataManager::GenerateOrders_OldCases(const MenuDataRow& data, const MenuDataStructure& dataStruct) {
		FoodsByItem foods = MixFoods(data, dataStruct);
		TellOrders("Step: List all foods (by numfood colums).");
		for (const auto& [id, names] : foods) {
			TellOrders(id + ": " + DescribeFoods(names));
		}
		TellOrders("Step: Fill to bubbles (by order colums).");
		const Stuffs defaults(dataStruct);
		FoodOrders orders;
		for (size_t shape = 0; shape < data.idsListDatas.size(); shape++) {
			for (int count = 0; count < data.idsListDatas[shape]; count++) {
				if (shape >= dataStruct.idsList.size()) {
					RaiseWrongColumns();
				}
				std::optional<FoodOrder> order = TakeOrder(dataStruct.idsList[shape].items, foods, defaults);
				if (!order) {
					throw Error(data.GetMeaningfulErrorMsg(dataStruct));
				}
				TellOrders(Format("bubble ID: {0}: {1}", shape, DescribeFoods(*order)));
				orders.push_back(*std::move(order));
			}
		}
		return orders;
	}

	std::vector<std::string> GameplayDataManager::GetListFoodsFromNumFoodsColumnOfMenuDB(const MenuDataRow& menu, const MenuDataStructure& structure) {
		std::vector<std::string> foods;
		for (size_t i = 0; i < menu.itemsDatas.size(); i++) {
			std::vector<std::string> some = ListFoods(menu, structure, i);
			foods.insert(foods.end(), some.begin(), some.end());
		}
		return foods;
	}
}
