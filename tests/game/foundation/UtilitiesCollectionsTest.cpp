#include "engine/core/Loop.h"
#include "engine/values/Random.h"
#include "game/foundation/Utilities.Collections.h"
#include "game/foundation/toolkit/Utilities.Lists.h"
#include "tests/support/LogLines.h"

#include <gtest/gtest.h>

#include <numeric>
#include <set>

namespace Utilities = QuillBarrow::Utilities;

namespace {
	struct Part {
		int id = 0;
		RECORD(id)
	};
	struct Order {
		std::shared_ptr<Part> part;
		std::map<std::string, std::vector<std::shared_ptr<Part>>> extras;
		RECORD(part, extras)
	};
	struct Cheats {};

	std::vector<int> Numbers(int count) {
		std::vector<int> numbers(count);
		std::iota(numbers.begin(), numbers.end(), 0);
		return numbers;
	}
}

TEST(UtilitiesCollections, MissingItemsGiveTheDefault) {
	std::vector<int> list = {4, 5};
	EXPECT_EQ(Utilities::Get(list, 1), 5);
	EXPECT_EQ(Utilities::Get(list, 2, 9), 9);
	EXPECT_EQ(Utilities::Get(list, -1), 0);
	std::map<std::string, int> map;
	EXPECT_EQ(Utilities::TryGetFromDictionary(map, "a"), 0);
	EXPECT_TRUE(map.empty());
	EXPECT_EQ(Utilities::GetFirstItemOfDictionaryNotChecking(map), std::pair(std::string(), 0));
	EXPECT_EQ(Utilities::FindIndex(list, 5), 1);
	EXPECT_EQ(Utilities::FindIndex(list, 6), -1);
	EXPECT_EQ(Utilities::Count(list, [](int i) { return i % 2 == 0; }), 1);

	std::set<int> set;
	Utilities::AddSafe(&set, 3);
	Utilities::AddSafe(&list, 6);
	Utilities::AddSafe<std::vector<int>>(nullptr, 3);
	EXPECT_EQ(set, std::set<int>({3}));
	Utilities::Swap(list, 0, 2);
	Utilities::Swap(list, 0, 3);
	Utilities::Swap(list, -1, 0);
	EXPECT_EQ(list, std::vector<int>({6, 5, 4}));
}

TEST(UtilitiesCollections, ListEqualsLooksAtContentsOnly) {
	std::vector<int> empty;
	EXPECT_TRUE(Utilities::ListEquals(empty, empty));
	EXPECT_FALSE(Utilities::ListEquals(empty, {}));
	EXPECT_TRUE(Utilities::ListEquals<int>({1, 1, 2}, {2, 2, 1}));
	EXPECT_FALSE(Utilities::ListEquals<int>({1, 2}, {1, 3}));
	EXPECT_FALSE(Utilities::ListEquals<int>({1, 2, 3}, {1, 2}));
	EXPECT_THROW(Utilities::ListEquals(empty, empty, true), Error);
}

TEST(UtilitiesCollections, Pages) {
	std::vector<int> list = Numbers(7);
	LogLines log;
	EXPECT_EQ(Utilities::GetElementsOfPage(list, 0, 3), std::vector<int>({0, 1, 2}));
	EXPECT_EQ(Utilities::GetElementsOfPage(list, 2, 3), std::vector<int>({6}));
	EXPECT_TRUE(Utilities::GetElementsOfPage(list, 3, 3).empty());
	EXPECT_TRUE(Utilities::GetElementsOfPage(list, 2147483647, 2147483647).empty());
	EXPECT_EQ(log.Count(), 0u);
	EXPECT_TRUE(Utilities::GetElementsOfPage(list, -1, 3).empty());
	EXPECT_TRUE(Utilities::GetElementsOfPage(list, 0, 0).empty());
	EXPECT_EQ(log.Count("Params invalid! | "), 2u);
}

TEST(UtilitiesCollections, ShuffleIsFairAndEndsForAnyLength) {
	std::vector<int> list = Numbers(1000);
	Utilities::ShuffleList(list);
	EXPECT_NE(list, Numbers(1000));
	std::sort(list.begin(), list.end());
	EXPECT_EQ(list, Numbers(1000));

	SecureRandom::Seed(5);
	std::map<std::vector<int>, int> counts;
	for (int i = 0; i < 6000; i++) {
		std::vector<int> three = Numbers(3);
		Utilities::ShuffleList(three);
		counts[three]++;
	}
	SecureRandom::UseSystem();
	EXPECT_EQ(counts.size(), 6u);
	for (const auto& [order, count] : counts) {
		EXPECT_NEAR(count, 1000, 150);
	}
}

TEST(UtilitiesCollections, ShuffleOverSeveralFrames) {
	std::vector<int> list = Numbers(4);
	RoutineHandle routine = Routines::Start(nullptr, Utilities::ShuffleList_CRT(list));
	int frames = 0;
	for (; routine.IsRunning() && frames < 10; frames++) {
		Loop::Step(0.02);
	}
	EXPECT_EQ(frames, 3);
	std::sort(list.begin(), list.end());
	EXPECT_EQ(list, Numbers(4));
}

TEST(UtilitiesCollections, CloneSharesNothing) {
	auto part = std::make_shared<Part>(Part{1});
	Order order{part, {{"sauce", {part, nullptr}}}};
	Order copy = Utilities::Clone(order);
	part->id = 2;
	EXPECT_EQ(copy.part->id, 1);
	ASSERT_EQ(copy.extras["sauce"].size(), 2u);
	EXPECT_EQ(copy.extras["sauce"][0]->id, 1);
	EXPECT_EQ(copy.extras["sauce"][1], nullptr);
}

TEST(UtilitiesCollections, CallsByName) {
	int calls = 0;
	Utilities::StaticOperations<Cheats>()["AddCoins"] = [&] {
		calls++;
		throw Error("no coins");
	};
	LogLines log;
	Utilities::SafeInvokeMethod<Cheats>("AddCoins");
	Utilities::SafeInvokeMethod<Cheats>("AddGems");
	Utilities::SafeCall(Action<int>(), 3);
	Utilities::SafeCall(Action<int>([&](int count) { calls += count; }), 3);
	EXPECT_EQ(calls, 4);
	EXPECT_EQ(log.Count(), 0u);
	Utilities::StaticOperations<Cheats>().clear();
}
