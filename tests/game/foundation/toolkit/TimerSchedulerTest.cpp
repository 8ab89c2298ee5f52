#include "game/foundation/toolkit/TimerScheduler.h"

#include "engine/core/Loop.h"
#include "engine/core/Scenes.h"

#include <gtest/gtest.h>

TEST(PriorityQueue, GivesTheSmallestFirst) {
	PriorityQueue<int, std::string> queue;
	for (int number : {5, 3, 8, 1, 3, 9, 2}) {
		queue.Push(number, std::to_string(number));
	}
	EXPECT_TRUE(queue.Remove("8"));
	EXPECT_FALSE(queue.Remove("8"));
	EXPECT_TRUE(queue.Contains("9"));
	EXPECT_FALSE(queue.RemoveAtPriority(9, [](const std::string&) { return false; }));
	EXPECT_TRUE(queue.RemoveAtPriority(3));
	std::string order;
	while (queue.Count() > 0) {
		order += queue.Pop().second;
	}
	EXPECT_EQ(order, "1259");
	using Queue = PriorityQueue<int, int>;
	Queue::Comparer missing;
	EXPECT_THROW(Queue{missing}, Error);
	Queue backwards([](int one, int other) { return one > other; });
	backwards.Push(1, 1);
	backwards.Push(2, 2);
	EXPECT_EQ(backwards.Top().first, 2);
}

// Against a plain list, with many equal priorities.
TEST(PriorityQueue, StaysInOrderWhateverIsTakenOut) {
	PriorityQueue<int, int> queue;
	std::vector<std::pair<int, int>> list;
	unsigned chance = 1;
	for (int i = 0; i < 3000; i++) {
		chance = chance * 1103515245 + 12345;
		int priority = int(chance >> 16) % 20;
		if (i % 3 != 2) {
			queue.Push(priority, i);
			list.push_back({priority, i});
			continue;
		}
		auto isOdd = [](int value) { return value % 2 == 1; };
		bool isRemoved = std::erase_if(list, [&](const auto& pair) { return pair.first == priority && isOdd(pair.second); }) > 0;
		ASSERT_EQ(queue.RemoveAtPriority(priority, isOdd), isRemoved);
		ASSERT_EQ(queue.Top().first, std::min_element(list.begin(), list.end())->first);
		ASSERT_EQ(queue.Count(), list.size());
	}
}

class TimerSchedulerTest : public testing::Test {
protected:
	void SetUp() override { Node::Create("timers")->Add<TimerScheduler>(); }
	void TearDown() override { Scenes::Clear(); }
	void Wait(double seconds) {
		for (int i = 0; i < int(seconds * 60 + 0.5); i++) {
			Loop::Step(1 / 60.0);
		}
	}
};

TEST_F(TimerSchedulerTest, CallsOnceOrAgainAndAgain) {
	int once = 0;
	int often = 0;
	int next = 0;
	Timer::Start(0.5f, [&] { once++; });
	Timer timer = Timer::Start(1, [&] { often++; }, true);
	Timer stopped = Timer::Start(0.5f, [&] { ADD_FAILURE(); });
	stopped.Stop();
	EXPECT_EQ(stopped, Timer::Invalid);
	Timer::StartNextFrame([&] { next++; });
	Wait(1 / 60.0);
	EXPECT_EQ(next, 0);
	Wait(1 / 60.0);
	EXPECT_EQ(next, 1);
	Wait(3.4);
	EXPECT_EQ(once, 1);
	EXPECT_EQ(often, 3);
	EXPECT_TRUE(timer.IsActive());
	timer.Stop();
	EXPECT_FALSE(timer.IsActive());
	Wait(2);
	EXPECT_EQ(often, 3);
}

TEST_F(TimerSchedulerTest, TimersWithoutTime) {
	int frames = 0;
	int inner = 0;
	Timer loop = Timer::Start(0, [&] { frames++; }, true);
	Timer::Start(0, [&] { Timer::Start(0, [&] { inner++; }); });
	Wait(1 / 60.0);
	EXPECT_EQ(inner, 1) << "in the same frame";
	Wait(9 / 60.0);
	EXPECT_EQ(frames, 10) << "once in each frame";
	EXPECT_TRUE(loop.IsActive());
}
