#include "engine/core/Log.h"
#include "engine/play/ScriptPlayer.h"

#include <gtest/gtest.h>

// A line that isn't understood as a whole must not do half of what it says.
TEST(ScriptPlayerTest, RefusesWordsThatACommandDoesntTake) {
	ScriptPlayer::AddCommand("cook rare|done MINUTES [SIDE]...", "", [](ScriptPlayer::Words) -> Routine { co_return; });
	const std::pair<ScriptPlayer::Words, const char*> cases[] = {
		{{"dance"}, "there is no such command"},
		{{"drag", "MeatTray", "10"}, "it is written: drag NAME RIGHT UP [SECONDS]"},
		{{"tap", "MeatTray", "BunTray"}, "it is written: tap NAME"},
		{{"cook", "done"}, "it is written: cook rare|done MINUTES [SIDE]..."},
		{{"cook", "well", "5"}, "well must be rare|done"},
		{{"cook", "done", "5"}, ""},
		{{"cook", "rare", "5", "fries", "salad", "peas"}, ""},
	};
	for (const auto& [words, wanted] : cases) {
		std::string problem;
		try {
			ScriptPlayer::Run(words);
		} catch (const Error& error) {
			problem = error.what();
		}
		EXPECT_EQ(problem, wanted);
	}
}
