#include "engine/play/ScriptPlayer.h"
#include "engine/values/Format.h"
#include "game/data/DataManager.h"
#include "tests/play/WinDiner.h"
#include "tests/support/PlayGame.h"

#include <gtest/gtest.h>

namespace {
	// The whole game, with a player who stands before a closed gate: a key lies on a later stage of a level that was won.
	class MissingKeyTest : public testing::Test {
	protected:
		static void SetUpTestSuite() {
			ScriptPlayer::AddCommand("win_to LEVEL KEYS STAGE", "", [](ScriptPlayer::Words words) -> Routine {
				WinDiner(int(ScriptPlayer::Number(words, 1)), int(ScriptPlayer::Number(words, 2)), int(ScriptPlayer::Number(words, 3)));
				co_return;
			});
			ScriptPlayer::AddCommand("forget LESSON", "", [](ScriptPlayer::Words words) -> Routine {
				DataManager::GetDataModel()->tutorial->SetInt(words[1], 0);
				co_return;
			});
		}

		static int Play(const std::string& script) { return PlayGame("taught\n" + script); }
	};
}

TEST_F(MissingKeyTest, IsPointedOutOnce) {
	struct Case {
		const char* lesson;
		int lastLevel, level, stage;
	};
	for (const auto& [lesson, lastLevel, level, stage] : {Case{"back_for_key", 10, 7, 1}, {"recommend_key", 20, 17, 2}}) {
		SCOPED_TRACE(lesson);
		EXPECT_EQ(Play(Format("win_to {0} {1} {2}\nforget {3}\nlevel {4} 1\nwait pauseButton 20\nend won 300 20 10 9\nwait btnGreat 10\ntap btnGreat\n"
			"wait circle1 20\ntap circle1\nexpect UILevelGoal/txtNameRestaurant \"Level {5}\" 3\n"
			"tap UILevelGoal/btnClose\nsleep 3\ngone UILevelGoal 0.1\nexpect txtNextLevel \"Level {5}\"\n", lastLevel - 1, lastLevel - 2, stage, lesson, lastLevel, level)), 0);
	}
}

TEST_F(MissingKeyTest, IsNotMissedByWhoeverFetchedItBefore) {
	EXPECT_EQ(Play("win_to 9 9 2\nforget back_for_key\nlevel 10 1\nwait pauseButton 20\nend won 300 20 10 9\nwait btnGreat 10\ntap btnGreat\n"
		"wait btnClaim 20\ntap btnClaim\nexpect UILevelGoal/txtNameRestaurant \"Level 11\" 20\n"), 0);
}
