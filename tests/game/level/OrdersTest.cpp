#include "tests/game/level/LevelContent.h"

#include <map>
#include <set>

using namespace Gameplay;

class Orders : public LevelContent {
protected:
	void SetUp() override {
		LevelContent::SetUp();
		SeedAll(1);
	}

	// Goal code 1 is coins, 2 has a clock.
	FoodOrders Make(GameplayDataRow row, MenuDataRow menu) {
		levels->NeedToKeepNumberOT3InLevelTime = false;
		levels->SetCurrentRows(row, menu);
		return levels->GenerateOrders();
	}
	static std::map<size_t, int> CountSizes(const FoodOrders& orders) {
		std::map<size_t, int> counts;
		for (const FoodOrder& order : orders) {
			counts[order.size()]++;
		}
		return counts;
	}
	static std::map<std::string, int> CountDishes(const FoodOrders& orders) {
		std::map<std::string, int> counts;
		for (const FoodOrder& order : orders) {
			for (const std::string& dish : order) {
				counts[dish]++;
			}
		}
		return counts;
	}
	using Dishes = std::map<std::string, int>;
	using Sizes = std::map<size_t, int>;
};

TEST_F(Orders, FollowTheShapes) {
	const MenuDataRow menu = {.itemsDatas = {{{3}}, {{1, 2}}}, .idsListDatas = {2, 2, 1}};
	for (int seed = 0; seed < 20; seed++) {
		SeedAll(seed);
		FoodOrders orders = Make({.isFinish = 1}, menu);
		EXPECT_EQ(CountSizes(orders), (Sizes{{1, 4}, {2, 1}}));
		EXPECT_EQ(CountDishes(orders), (Dishes{{"Coffee", 3}, {"Burger", 1}, {"CheeseBurger", 2}}));
	}
	// More customers order the same things again, fewer ones leave some out.
	EXPECT_EQ(Make({.isFinish = 1, .numCus = 9}, menu).size(), 9u);
	EXPECT_EQ(Make({.isFinish = 1, .numCus = 3}, menu).size(), 3u);
	// A clock without a number of large orders changes nothing.
	EXPECT_EQ(Make({.isFinish = 2}, menu).size(), 5u);
	// What has no column of its own is the only dish of its kind.
	EXPECT_EQ(CountDishes(Make({.isFinish = 1}, {.itemsDatas = {}, .idsListDatas = {2}})), (Dishes{{"Coffee", 2}}));
}

TEST_F(Orders, MixAllDishesWhenTheNumberOfLargeOnesIsGiven) {
	const MenuDataRow menu = {.itemsDatas = {{{4}}, {{3, 3}}}, .numOT3 = 1};
	for (int code : {1, 2}) {
		FoodOrders orders = Make({.isFinish = code, .numCus = 5}, menu);
		EXPECT_EQ(CountSizes(orders), (Sizes{{1, 1}, {2, 3}, {3, 1}}));
		EXPECT_EQ(CountDishes(orders), (Dishes{{"Coffee", 4}, {"Burger", 3}, {"CheeseBurger", 3}}));
		EXPECT_FALSE(levels->NeedToKeepNumberOT3InLevelTime);
	}
}

TEST_F(Orders, AreAsLargeAsTheirNumbersAllow) {
	using Counts = GameplayDataManager::BubbleCounts;
	struct Case {
		int foods, customers, threes;
		std::optional<Counts> counts;
	};
	const Case cases[] = {
		{10, 5, 1, Counts{1, 3, 1}}, {10, 5, 0, Counts{0, 5, 0}}, {10, 5, 2, Counts{2, 1, 2}}, {10, 5, 3, {}}, {4, 5, 0, {}}, {4, 5, -1, {}},
		{3, 0, 0, {}}, {5, 2, 2, {}}, {6, 2, -1, Counts{0, 0, 2}},
	};
	for (const Case& one : cases) {
		EXPECT_EQ(GameplayDataManager::GetNumberOfBubbleByTypes(one.foods, one.customers, one.threes), one.counts)
			<< one.foods << " " << one.customers << " " << one.threes;
	}
	EXPECT_EQ(GameplayDataManager::GenerateNullOrdersWithNumberOfOT3(8, 4, 1), (FoodOrders{FoodOrder(1), FoodOrder(2), FoodOrder(2), FoodOrder(3)}));
	EXPECT_EQ(GameplayDataManager::GenerateNullOrdersWithNumberOfOT3(3, 0, 0), std::nullopt);
	std::set<int> seen;
	for (int i = 0; i < 100; i++) {
		seen.insert(GameplayDataManager::GetNumberOfBubbleByTypes(10, 5, -1)->threes);
	}
	EXPECT_EQ(seen, (std::set{0, 1, 2}));
}

TEST_F(Orders, SpreadLargeOnesOverALevelWithAClock) {
	for (int seed = 0; seed < 20; seed++) {
		SeedAll(seed);
		FoodOrders orders = Make({.isFinish = 2}, {.itemsDatas = {{{2}}, {{1, 1}}}, .numOT3 = 5});
		ASSERT_EQ(orders.size(), 50u);
		EXPECT_TRUE(levels->NeedToKeepNumberOT3InLevelTime);
		for (int group = 0; group < 12; group++) {
			int large = 0;
			for (int i = 0; i < 3; i++) {
				large += orders[4 * group + i].size() == 3;
			}
			EXPECT_EQ(large, group < 5 ? 1 : 0);
			EXPECT_LT(orders[4 * group + 3].size(), 3u);
		}
		EXPECT_EQ(CountSizes(Make({.isFinish = 2}, {.itemsDatas = {{{1}}}, .numOT3 = 15}))[3], 15);
		EXPECT_LT(CountSizes(Make({.isFinish = 2}, {.itemsDatas = {{{1}}}, .numOT3 = -1}))[3], 20);
		EXPECT_FALSE(levels->NeedToKeepNumberOT3InLevelTime);
	}
	// All dishes come before one comes again.
	FoodOrders orders = Make({.isFinish = 2}, {.itemsDatas = {{{2}}, {{1, 1}}}, .numOT3 = 0});
	std::vector<std::string> dishes;
	for (const FoodOrder& order : orders) {
		dishes.insert(dishes.end(), order.begin(), order.end());
	}
	for (size_t i = 0; i + 4 <= dishes.size(); i += 4) {
		EXPECT_EQ(CountDishes({{dishes.begin() + i, dishes.begin() + i + 4}}), (Dishes{{"Coffee", 2}, {"Burger", 1}, {"CheeseBurger", 1}}));
	}
}

TEST_F(Orders, OfEndlessLevelsHaveEnoughDishesOfEachItem) {
	Configs some;
	some._MinOrderNumberEndless = 40;
	configs->SetMain(some);
	Play(1, 1, 0);
	FoodOrders orders = levels->GenerateOrders();
	Dishes dishes = CountDishes(orders);
	int count = dishes["Coffee"] + dishes["Burger"] + dishes["CheeseBurger"];
	EXPECT_TRUE(count >= 40 && count <= 42) << count;
	EXPECT_NEAR(dishes["Coffee"], count / 2, 2);
	EXPECT_EQ(CountSizes(orders).size(), 3u);
}

TEST_F(Orders, AreTheSameForTheSameSeed) {
	struct Case {
		GameplayDataRow row;
		MenuDataRow menu;
	};
	const Case cases[] = {
		{{.isFinish = 1, .numCus = 12}, {.itemsDatas = {{{4}}, {{4, 4}}}, .idsListDatas = {2, 2, 2}}},
		{{.isFinish = 1, .numCus = 6}, {.itemsDatas = {{{4}}, {{4, 4}}}, .numOT3 = -1}},
		{{.isFinish = 2}, {.itemsDatas = {{{4}}, {{4, 4}}}, .numOT3 = -1}},
	};
	for (const Case& one : cases) {
		SeedAll(7);
		FoodOrders first = Make(one.row, one.menu);
		SeedAll(8);
		EXPECT_NE(Make(one.row, one.menu), first);
		SeedAll(7);
		EXPECT_EQ(Make(one.row, one.menu), first);
	}
	Play(1, 1, 0);
	SeedAll(7);
	FoodOrders first = levels->GenerateOrders();
	SeedAll(7);
	EXPECT_EQ(levels->GenerateOrders(), first);
}

TEST_F(Orders, TellWhatIsWrongWithALevel) {
	struct Case {
		GameplayDataRow row;
		MenuDataRow menu;
		const char* error;
	};
	const Case cases[] = {
		{{.isFinish = 1, .numCus = 5}, {.itemsDatas = {{{4}}}, .numOT3 = -1}, "Total food =4, Total cus = 5, OT3 = -1"},
		{{.isFinish = 1}, {.itemsDatas = {{{1, 1}}}, .idsListDatas = {1}}, "DB for this level is configed incorrectly."},
		{{.isFinish = 1}, {.itemsDatas = {{{1}}}, .idsListDatas = {0, 0, 0, 1}}, "DB for this level is configed incorrectly."},
		{{.isFinish = 1}, {.itemsDatas = {{{1}}, {{1, 1}}}, .idsListDatas = {1, 2, 1}},
			"The total number of c doesn't match. The sum of F1 is 2 but total M1 in NumOrder is 1.\n"
			"The total number of b doesn't match. The sum of F2, F3 is 3 but total M1 in NumOrder is 2."},
		{{.isFinish = 1}, {.itemsDatas = {{{1}}}, .idsListDatas = {0, 1}}, "GetDefaultName, not found id: b"},
		{{.isFinish = 1, .numCus = 2}, {}, "has customers but no orders"},
		{{.isFinish = 2}, {.numOT3 = 0}, "has no dishes"},
		{{.isFinish = 2}, {.itemsDatas = {{{1}}}, .numOT3 = 51}, "more orders of three dishes"},
	};
	Play(1, 12, 3);
	for (const Case& one : cases) {
		try {
			Make(one.row, one.menu);
			ADD_FAILURE() << one.error;
		} catch (const Error& error) {
			EXPECT_NE(std::string(error.what()).find(one.error), std::string::npos) << error.what();
			EXPECT_NE(std::string(error.what()).find("Restaurant_1/DataFile, level 12, stage 3"), std::string::npos) << error.what();
		}
	}
}
