#include "engine/device/Device.h"
#include "game/services/ScreenTimeOutModule.h"
#include "tests/support/TestScreen.h"

#include <gtest/gtest.h>

TEST(ScreenTimeOut, LetsTheScreenSleepAfterTwoMinutes) {
	TestScreen screen;
	Node::Create("module")->Add<ScreenTimeOutModule>();
	auto wait = [](int seconds) {
		for (int i = 0; i < 4 * seconds; i++) {
			Loop::Step(0.25);
		}
		return Device::IsKeptAwake();
	};
	EXPECT_TRUE(wait(119));
	EXPECT_FALSE(wait(1));
	screen.Press({});
	EXPECT_TRUE(wait(300)) << "a finger rests on it";
	screen.Lift();
	EXPECT_TRUE(wait(119));
	EXPECT_FALSE(wait(1));
}
