#include "engine/core/Loop.h"
#include "engine/motion/Tween.h"
#include "engine/values/Clock.h"
#include "game/ui/countdowns/CallInterval.h"
#include "tests/support/LogLines.h"

#include <gtest/gtest.h>

using QuillBarrow::CallInterval;

namespace {
	class CallIntervalTest : public testing::Test {
	protected:
		void SetUp() override {
			Clock::SetManual(DateTime(2026, 5, 1));
			Clock::Advance(10);
		}
		void TearDown() override { Clock::UseSystem(); }
		// How often the action ran in this time.
		int CountIn(double seconds) {
			int before = count;
			for (; seconds > 0; seconds -= 0.25) {
				Clock::Advance(0.25);
				Loop::Step(0.25);
			}
			return count - before;
		}

		int count = 0;
		bool isUseful = true;
		std::unique_ptr<CallInterval> calls = std::make_unique<CallInterval>(2, TWEEN_TAG::GAMEPLAY, [this] {
			count++;
			return isUseful;
		});
	};
}

TEST_F(CallIntervalTest, EarlyCallsTryAgainLater) {
	EXPECT_EQ(calls->Call(), -1);
	CountIn(0.5);
	EXPECT_EQ(calls->Call(), 0.5f);
	EXPECT_EQ(calls->Call(), 0.5f);
	EXPECT_EQ(CountIn(1), 0);
	EXPECT_EQ(CountIn(1), 1);
	EXPECT_EQ(CountIn(2.5), 1);
	EXPECT_EQ(CountIn(5), 0);
}

TEST_F(CallIntervalTest, UselessCallsAndResetsNeedNoWait) {
	isUseful = false;
	EXPECT_EQ(calls->Call(), 0);
	isUseful = true;
	EXPECT_EQ(calls->Call(), -1);
	calls->Reset();
	EXPECT_EQ(calls->Call(), -1);
	EXPECT_EQ(count, 3);
}

TEST_F(CallIntervalTest, WaitingCallsEndWithIt) {
	calls->Call();
	calls->Call();
	calls = nullptr;
	EXPECT_EQ(CountIn(5), 0);
}

TEST_F(CallIntervalTest, RefusesNonsense) {
	LogLines log;
	calls->SetInterval(0);
	EXPECT_EQ(log.Count("The interval wrong: 0"), 1u);
	EXPECT_EQ(calls->GetInterval(), 2);
	EXPECT_THROW(CallInterval(1, TWEEN_TAG::GAMEPLAY, nullptr), Error);
}
