#include "engine/core/Log.h"
#include "game/services/UpdateVersionController.h"

#include <gtest/gtest.h>

TEST(UpdateVersion, TellsWhichVersionIsLater) {
	for (const char* later : {"1.4.3", "1.5", "1.10", "1.4.2.0", "2"}) {
		EXPECT_TRUE(UpdateVersionController::compareString("1.4.2", later)) << later;
	}
	for (const char* notLater : {"1.4.2", "1.4", "1.3.9"}) {
		EXPECT_FALSE(UpdateVersionController::compareString("1.4.2", notLater)) << notLater;
	}
	EXPECT_THROW(UpdateVersionController::compareString("1.4.2", "1.x"), Error);
	EXPECT_THROW(UpdateVersionController::compareString("", "1.4.2"), Error);
}
