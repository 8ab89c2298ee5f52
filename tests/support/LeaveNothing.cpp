#include "engine/device/App.h"

#include <gtest/gtest.h>

namespace {
	// Closes the game after each group of tests. One that was left in the middle would otherwise upset whichever group comes next, and
	// which one that is changes with every new test.
	class LeaveNothing : public testing::EmptyTestEventListener {
		void OnTestSuiteEnd(const testing::TestSuite&) override { App::Close(); }
	};

	const bool isListening = [] {
		testing::UnitTest::GetInstance()->listeners().Append(new LeaveNothing);
		return true;
	}();
}
