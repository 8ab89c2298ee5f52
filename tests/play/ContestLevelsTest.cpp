#include "tests/play/ContestGame.h"

namespace {
	class ContestLevelsTest : public ContestGame {
	protected:
		static void SetUpTestSuite() {
			ContestGame::SetUpTestSuite();
			ScriptPlayer::AddCommand("count_coins", "", [](ScriptPlayer::Words) -> Routine {
				const int now = DataManager::Instance()->GetRestaurantCoins(RESTAURANT);
				earned = now - std::exchange(coins, now);
				co_return;
			});
		}

		static inline int coins = 0;
		static inline int earned = 0;
	};
}

TEST_F(ContestLevelsTest, CountForBothCompetitions) {
	server.Advance(15 * DAY);
	Play("taught\nsleep 4\nlevel 5 1 4\nend won 200 0 0 9\nwait btnGreat 10\nsleep 1\n");
	EXPECT_EQ(Score(2026061), 9) << "guests";
	EXPECT_EQ(Score(2026062), 1) << "levels without burning";

	// the second and third win in a row
	server.Advance(30 * DAY);
	Play("taught\nsleep 4\nlevel 6 1 4\nend won 150 0 0 9\nwait btnGreat 10\ncount_coins\n"
		"level 5 1 4\nend won 200 0 0 9\nwait btnGreat 10\nsleep 3\ncount_coins\n");
	EXPECT_EQ(Score(2026071), 350);
	EXPECT_EQ(Score(2026072), 2);
	EXPECT_EQ(earned, 210) << "the streak's bonus doesn't count";
}

TEST_F(ContestLevelsTest, CountAsSoonAsTheServerIsBack) {
	server.Advance(45 * DAY);
	Play("taught\nsleep 4\nserver stops\nlevel 6 1 4\nend won 200 0 0 9\nwait btnGreat 10\nsleep 70\n"
		"level 5 1 4\nend won 150 0 0 9\nwait btnGreat 10\nsleep 70\nserver starts\ntap btnGreat\nsleep 12\n");
	EXPECT_EQ(Score(2026071), 350);
	EXPECT_EQ(Score(2026072), 2);
}
