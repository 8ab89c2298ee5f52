#include "engine/storage/Preferences.h"
#include "engine/ui/Text.h"
#include "engine/values/Clock.h"
#include "game/spare/CountDownOverTime.h"
#include "game/spare/CountDownTimes.h"
#include "game/ui/countdowns/CountDownTimeUtil.h"
#include "tests/support/TestScreen.h"

#include <gtest/gtest.h>

using Nim::Tools::CountDownOverTime;
using Nim::Tools::CountDownTimes;
using Nim::Utilities::TimeType;

namespace {
	// Counts what countdowns are wired to.
	class Bell : public Component {
	public:
		int rings = 0;
		void Ring() { rings++; }
		COMPONENT(Bell, Component)
		OPERATIONS(Ring)
	};
	REGISTER(Bell)

	class CountDownTest : public testing::Test {
	protected:
		void SetUp() override { Clock::SetManual(DateTime(2026, 5, 1, 22, 0, 0)); }
		void TearDown() override {
			Clock::UseSystem();
			Preferences::DeleteAll();
		}
		void Wait(double seconds) {
			for (; seconds > 0; seconds -= 0.25) {
				Clock::Advance(0.25);
				Loop::Step(0.25);
			}
		}
		// As after a restart of the game.
		void Make(const std::string& fields) {
			if (bell) {
				bell->node->Destroy();
			}
			bell = screen.Make("counter +Bell " + fields + "\n\ttxt +Text\n")->Get<Bell>();
		}
		std::string GetText() { return bell->node->GetBelow<Text>(Search::All)->GetText(); }

		TestScreen screen;
		Ref<Bell> bell;
	};
}

TEST_F(CountDownTest, GoesOnWhileTheGameIsClosedOrStandsStill) {
	const std::string fields = "+CountDownTimes countDowns=[{keyName=ad type=minutes initTime=10 txtCountDownTime=@txt DoneCountDown=[{call=Ring}]}]";
	for (bool runOffGame : {false, true}) {
		Preferences::DeleteAll();
		Make(fields);
		bell->node->Get<CountDownTimes>()->Init(runOffGame);
		Wait(61);
		EXPECT_EQ(GetText().substr(0, 5), "00:08");
		bell->node->SetActive(false);
		Clock::Advance(3600);
		Make(fields);
		auto* countDowns = bell->node->Get<CountDownTimes>();
		countDowns->Init(runOffGame);
		Wait(1);
		EXPECT_EQ(bell->rings, runOffGame ? 1 : 0);
		EXPECT_EQ(countDowns->GetDoneWithIndex(0), runOffGame);
		EXPECT_EQ(bell->node->GetBelow<Text>(Search::All)->node->IsActive(), !runOffGame);
		if (!runOffGame) {
			EXPECT_EQ(GetText().substr(0, 5), "00:08");
		}
	}
	auto* countDowns = bell->node->Get<CountDownTimes>();
	countDowns->SetInitTime(0, 2, TimeType::Week); // counts seconds
	countDowns->ResetAllTime();
	Wait(1.5);
	EXPECT_EQ(bell->rings, 1);
	Wait(2);
	EXPECT_EQ(bell->rings, 2);
	countDowns->SetInitTime(0, 90061, TimeType::Seconds);
	countDowns->ResetTime(0);
	countDowns->SetDone(0);
	EXPECT_EQ(GetText(), "1d 01h");
	EXPECT_EQ(countDowns->GetCurrentTotalSeconds(0), 90061);
	EXPECT_EQ(countDowns->GetCurrentTotalSeconds(1), 0);
}

TEST_F(CountDownTest, TellsHowManyPeriodsPassed) {
	const std::string fields = "+CountDownOverTime key=oven timeInit=1 timeType=hours txtShow=@txt eventDoneCountDown=[{call=Ring}]";
	Make(fields);
	bell->node->Get<CountDownOverTime>()->Init();
	Wait(1);
	EXPECT_EQ(GetText(), "00:59:59");
	Clock::Advance(3.5 * 3600);
	Make(fields);
	auto* countDown = bell->node->Get<CountDownOverTime>();
	int periods = 0;
	countDown->eventDoneCountDownTimeOut.Add([&](int count) {
		periods = count;
		countDown->RunRemainingTime();
	});
	countDown->Init();
	EXPECT_EQ(periods, 2);
	Wait(1);
	EXPECT_EQ(GetText(), "00:30:00");
	EXPECT_EQ(countDown->GetTime(TimeType::Minutes), 30);
	EXPECT_EQ(countDown->GetTime(TimeType::Week), -1);
	EXPECT_EQ(bell->rings, 0);
	countDown->Init("long", 90061, TimeType::Seconds);
	Wait(0.25);
	EXPECT_EQ(GetText(), "1d 01h 01\"");
	countDown->Init("short", 2, TimeType::Week);
	Wait(3);
	EXPECT_EQ(bell->rings, 1);
}

TEST_F(CountDownTest, RingsOnceADay) {
	Make("+NewDayCountDownTime Key=day isShowTime=true txtShowTime=@txt EventNewDay=[{call=Ring}]");
	Wait(1);
	EXPECT_EQ(GetText(), "01:59:59");
	bell->node->SetActive(false);
	bell->node->SetActive(true);
	EXPECT_EQ(bell->rings, 1);
	Clock::Advance(2 * 3600);
	bell->node->SetActive(false);
	bell->node->SetActive(true);
	EXPECT_EQ(bell->rings, 2);
	Clock::SetDeviceTime(DateTime(2027, 5, 2, 8, 0, 0)); // the same day of another year
	bell->node->SetActive(false);
	bell->node->SetActive(true);
	EXPECT_EQ(bell->rings, 2);
}

TEST(CountDownTimeUtilTest, WritesRemainingTimes) {
	struct Case {
		int seconds;
		std::string time, heart;
	};
	for (const Case& test : {Case{-5, "00m00s", "00m00s"}, {0, "00m00s", "00m00s"}, {45, "45s", "00:45"}, {60, "01m:00", "01:00"}, {3599, "59m:59", "59:59"},
			{3600, "01h:00", "01h:00"}, {86399, "23h:59", "23h:59"}, {86400, "01d:00h", "01d:00h"}}) {
		EXPECT_EQ(CountDownTimeUtil::GetTimeString(test.seconds), test.time);
		EXPECT_EQ(CountDownTimeUtil::GetTimerHeart(test.seconds), test.heart);
	}
}
