#pragma once

#include "tests/support/PlayGame.h"

#include <gtest/gtest.h>

// Plays the whole game as PlayGame does, and fails the test when the script doesn't come to its end. What it does and what it expects
// stand together:
//
//	TEST(ChestTest, PaysItsKeys) {
//		int gems = 0;
//		Play({"taught\nsleep 8\ncalm", [&] { gems = DataManager::GetDataCurrency()->GetGems(); }, R"(
//			tap btnChest
//			expect UIChest/txtTitle "Open it!"
//			tap UIChest/btnOpen
//			sleep 2
//		)", [&] { EXPECT_EQ(DataManager::GetDataCurrency()->GetGems(), gems + 5); }});
//	}
//
// Nothing is left of the game once it has closed, so look at it before the script's end.
inline void Play(const GameScript& script, const AppOptions& options = {}, std::source_location place = std::source_location::current()) {
	if (PlayGame(script, options) != 0) {
		ADD_FAILURE_AT(place.file_name(), int(place.line())) << "the script didn't come to its end; the log says where it stopped";
	}
}
