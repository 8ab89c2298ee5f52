#include "engine/core/EnumNames.h"
#include "engine/core/Scenes.h"
#include "engine/device/App.h"
#include "engine/play/ScriptPlayer.h"
#include "engine/storage/Files.h"
#include "engine/values/Format.h"
#include "game/level/GameplayDataManager.h"
#include "game/level/GameplayManager.h"
#include "game/level/LevelGoals.h"
#include "game/level/LoadRestaurantManager.h"
#include "game/start/Connections.h"
#include "game/start/SceneName.h"
#include "tests/play/ModestPlayer.h"
#include "tests/support/TestFolder.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>

using Gameplay::GameplayDataRow;
using enum MODE_GAMEPLAY;
using End = PREVIOUS_GAMEPLAY_STATE;

namespace {
	constexpr float USUAL_PACE = 0.35f;

	// The whole game, from its first scene on.
	class PlayedLevelsTest : public testing::Test {
	protected:
		static void SetUpTestSuite() {
			ConnectRooms();
			ScriptPlayer::AddCommand("play", "", [](ScriptPlayer::Words) { return player->Play(*report); });
			ScriptPlayer::AddCommand("load", "", [](ScriptPlayer::Words) { return LoadWithRules(); });
			ScriptPlayer::AddCommand("film", "", [](ScriptPlayer::Words) -> Routine {
				Routines::Start(nullptr, Film());
				co_return;
			});
		}

		// With the level's own rules, or with other ones.
		static LevelReport Play(int level, int stage, ModestPlayer newPlayer, unsigned seed = 1, const GameplayDataRow* newRules = nullptr) {
			LevelReport result;
			report = &result;
			player = &newPlayer;
			rules = newRules;
			TestFolder folder;
			AppOptions options{.isHeadless = true, .isFast = true, .data = folder / "data", .script = folder / "script", .seed = seed};
			const char* script = "wait objButtonPlay 10\ntap objButtonPlay\ngone StartGame 5\nsleep 6\n{3}level {0} {1}\n{2}play\nsleep {4}\n";
			Files::Write(options.script, Format(script, level, stage, rules ? "load\n" : "", isFilmed ? "film\n" : "", isFilmed ? 5 : 0));
			EXPECT_EQ(App::Run(options, "test", "FirstScene"), 0);
			return result;
		}

		// The one that LEVEL=3 asks for, or what is given instead.
		static int GetChosenLevel(int missing) {
			const char* level = std::getenv("LEVEL");
			return ParseInt(level ? level : "").value_or(missing);
		}

		static inline bool isFilmed = false;

	private:
		// A picture every half a second, until the game ends.
		static Routine Film() {
			ScriptPlayer::Words shot = {"shot", ""};
			for (int number = 0;; number++) {
				shot[1] = Format("out/level/{0:000}.png", number);
				co_await ScriptPlayer::Run(shot);
				co_await RealSeconds(0.45);
			}
		}

		// The same level again.
		static Routine LoadWithRules() {
			Gameplay::GameplayManager::LevelStarted = false;
			LoadRestaurantManager::Instance()->LoadGameplay(1, Gameplay::GameplayManager::CurrentLevel, 1, {}, {}, false, true, rules);
			co_await Until([] { return Gameplay::GameplayManager::LevelStarted; });
		}

		static inline ModestPlayer* player = nullptr;
		static inline LevelReport* report = nullptr;
		static inline const GameplayDataRow* rules = nullptr;
	};
}

TEST_F(PlayedLevelsTest, FirstStagesAreWonWithSomeToSpareAndLostByStandingStill) {
	for (int level = 1; level <= 10; level++) {
		SCOPED_TRACE(level);
		LevelReport result = Play(level, 1, ModestPlayer(USUAL_PACE));
		EXPECT_TRUE(result.isWon);
		EXPECT_EQ(result.shown, result.coins) << "the result tells another sum than the player gets";
		EXPECT_GE(result.score, result.goal * 1.15) << "too close for a first time";
		EXPECT_GE(result.seconds, 55);
		EXPECT_LE(result.seconds, 125);
		EXPECT_FALSE(Play(level, 1, ModestPlayer(USUAL_PACE, Habit::StandsStill)).isWon);
	}
}

TEST_F(PlayedLevelsTest, SameChanceAndTouchesGiveTheSameResult) {
	LevelReport first = Play(8, 3, ModestPlayer(USUAL_PACE), 5);
	LevelReport other = Play(8, 3, ModestPlayer(USUAL_PACE), 6);
	LevelReport again = Play(8, 3, ModestPlayer(USUAL_PACE), 5);
	EXPECT_NE(first.touches, other.touches);
	EXPECT_EQ(first.touches, again.touches);
	EXPECT_EQ(first.coins, again.coins);
	EXPECT_EQ(first.seconds, again.seconds);
}

TEST_F(PlayedLevelsTest, EveryGoalCanBeReachedAndMissed) {
	struct Case {
		std::vector<MODE_GAMEPLAY> modes;
		int score;
		Habit badHabit;
		End badEnd;
	};
	const Case cases[] = {
		{{COIN}, 80, Habit::StandsStill, End::NOT_ENOUGH_COINS},
		{{LIKE}, 5, Habit::StandsStill, End::NOT_ENOUGH_LIKE},
		{{SERVED_FOOD}, 8, Habit::StandsStill, End::NOT_ENOUGH_DISH},
		{{SERVED_CUSTOMERS}, 6, Habit::StandsStill, End::NOT_ENOUGH_CUS},
		{{COIN, TIME}, 80, Habit::StandsStill, End::NOT_ENOUGH_COINS},
		{{RUSH_HOUR, TIME}, 6, Habit::StandsStill, End::NOT_ENOUGH_CUS},
		{{COIN, CUSTOMER_NO_LEAVES}, 80, Habit::StandsStill, End::CUS_LEAVED},
		{{COIN, NO_BURNT}, 80, Habit::LetsBurn, End::BURNT},
		{{COIN, NO_TRASH}, 80, Habit::ThrowsAway, End::TRASHED},
	};
	for (const Case& goal : cases) {
		const auto& codes = LevelGoals::GetAll();
		auto code = std::ranges::find_if(codes, [&](const auto& modes) { return std::ranges::is_permutation(modes, goal.modes); });
		ASSERT_NE(code, codes.end());
		bool isTimed = std::ranges::count(goal.modes, TIME) > 0;
		GameplayDataRow row{.isFinish = int(code - codes.begin()) + 1, .timeLevel = isTimed ? 60 : 0, .winScore = goal.score, .timeCusWait = 45, .timeBar = 100, .timeInit = 5};
		SCOPED_TRACE(Format("{0} with {1} modes", NameOf(goal.modes.back()), int(goal.modes.size())));
		EXPECT_EQ(Play(2, 1, ModestPlayer(USUAL_PACE), 1, &row).end, End::WON);
		EXPECT_EQ(Play(2, 1, ModestPlayer(USUAL_PACE, goal.badHabit), 1, &row).end, goal.badEnd);
	}
}

// What the goals are set by: LEVEL=3 ./test --gtest_also_run_disabled_tests --gtest_filter='*PrintTable'
// A score of 125 % of the goal has a quarter to spare. Without a LEVEL all are played, which takes minutes.
TEST_F(PlayedLevelsTest, DISABLED_PrintTable) {
	Log::SetQuiet(true);
	std::setvbuf(stdout, nullptr, _IOLBF, 0);
	std::printf("level stage pace result goal score   %%  coins combo guests left burnt trashed seconds waiting lowest\n");
	for (int level = GetChosenLevel(1); level <= GetChosenLevel(10); level++) {
		for (int stage = 1; stage <= 3; stage++) {
			for (float pace : {USUAL_PACE, 0.7f, 1.2f}) {
				for (unsigned seed = 1; seed <= 3; seed++) {
					LevelReport result = Play(level, stage, ModestPlayer(pace), seed);
					std::printf("%5d %5d %.2f %-6s %4d %5d %3d  %5d %5d %6d %4d %5d %7d %7.1f %7.1f %6.2f\n", level, stage, pace, result.isWon ? "won" : "lost",
						result.goal, result.score, result.score * 100 / result.goal, result.coins, result.combo, result.served, result.left, result.burnt,
						result.trashed, result.seconds, result.waiting, result.lowest);
				}
			}
		}
	}
	Log::SetQuiet(false);
}

// To look at a level in motion: LEVEL=3 ./test --gtest_also_run_disabled_tests --gtest_filter='*TakePictures'
// The pictures lie in out/level.
TEST_F(PlayedLevelsTest, DISABLED_TakePictures) {
	isFilmed = true;
	Play(GetChosenLevel(1), 1, ModestPlayer(USUAL_PACE));
	isFilmed = false;
}
