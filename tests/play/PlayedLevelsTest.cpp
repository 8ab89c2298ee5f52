#include "engine/core/EnumNames.h"
#include "engine/core/Scenes.h"
#include "engine/play/ScriptPlayer.h"
#include "engine/values/Strings.h"
#include "game/data/DataManager.h"
#include "game/data/DataRestaurant.h"
#include "game/data/DataUpgrade.h"
#include "game/data/SceneName.h"
#include "game/data/TableUpgrade.h"
#include "game/level/APIManager.h"
#include "game/level/GameplayDataManager.h"
#include "game/level/GameplayManager.h"
#include "game/level/LevelGoals.h"
#include "game/level/LoadRestaurantManager.h"
#include "game/level/kitchen/RestaurantUpgradeManager.h"
#include "game/start/Connections.h"
#include "tests/play/ModestPlayer.h"
#include "tests/support/PlayGame.h"
#include "tests/support/Restaurants.h"
#include "tests/support/SpeakerRecorder.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>

using Gameplay::GameplayDataRow;
using enum MODE_GAMEPLAY;
using End = PREVIOUS_GAMEPLAY_STATE;

namespace {
	constexpr float NEWCOMER_PACE = 0.35f;

	struct Stage {
		int level; // 0: the level without end
		int stage = 1;
		int restaurant = 1;
	};

	// How far players have upgraded a kitchen when they come to a stage: at first not at all, later as their wallet allows, for
	// second stages everything once, and for third ones the cheaper half twice.
	std::map<int, int> GetUpgrades(const Stage& stage, const std::vector<UpgradeData>& rows) {
		std::map<int, int> levels; // by the upgrades' ids
		if (stage.level == 0 && stage.stage == 3) { // later on, everything
			for (const UpgradeData& row : rows) {
				levels[row.id] = std::max(levels[row.id], row.level);
			}
			return levels;
		}
		if (stage.level <= (stage.restaurant == 1 ? 10 : 5)) {
			return levels;
		}
		std::vector<const UpgradeData*> offers;
		for (const UpgradeData& row : rows) {
			if (!row.hide && row.level > 1 && row.unlockAt < stage.level) {
				offers.push_back(&row);
			}
		}
		std::ranges::stable_sort(offers, [](auto a, auto b) { return std::pair(a->level, a->costCoin) < std::pair(b->level, b->costCoin); });
		int coins = 0;
		for (int level = 1; level < stage.level; level++) {
			coins += stage.restaurant == 1 ? 80 + 25 * level : std::min(180 + 20 * level, 500);
		}
		size_t seconds = std::ranges::count(offers, 2, &UpgradeData::level);
		size_t bought = stage.stage == 1 ? 0 : stage.stage == 2 ? seconds : seconds + seconds / 2;
		for (size_t i = 0; i < offers.size() && (i < bought || offers[i]->costCoin <= coins); i++) {
			coins -= offers[i]->costCoin;
			levels[offers[i]->id] = offers[i]->level;
		}
		return levels;
	}

	// The whole game, from its first scene on.
	class PlayedLevelsTest : public testing::Test {
	protected:
		static void SetUpTestSuite() {
			ConnectRooms();
			ScriptPlayer::AddCommand("play", "", [](ScriptPlayer::Words) { return player->Play(*report); });
			ScriptPlayer::AddCommand("load", "", [](ScriptPlayer::Words) { return LoadWithRules(); });
			ScriptPlayer::AddCommand("endless", "", [](ScriptPlayer::Words) { return LoadEndless(); });
			ScriptPlayer::AddCommand("upgrade", "", [](ScriptPlayer::Words) { return Upgrade(); });
			ScriptPlayer::AddCommand("record", "", [](ScriptPlayer::Words) -> Routine {
				Routines::Start(nullptr, SpeakerRecorder::Record());
				co_return;
			});
			ScriptPlayer::AddCommand("film", "", [](ScriptPlayer::Words) -> Routine {
				Routines::Start(nullptr, Film());
				co_return;
			});
		}

		// With the level's own rules, or with other ones.
		static LevelReport Play(const Stage& newStage, ModestPlayer newPlayer, unsigned seed = 1, const GameplayDataRow* newRules = nullptr) {
			LevelReport result;
			report = &result;
			player = &newPlayer;
			rules = newRules;
			stage = newStage;
			std::string script = isRecorded ? "record\ntaught\n" : "taught\n"; // before the music begins
			if (const PackedRestaurant packed = FindPackedRestaurants().at(stage.restaurant); packed.isDownload) {
				script += "install " + packed.folder + "\n";
			}
			script += Format("upgrade\nlevel {0} {1} {2}\n", std::max(stage.level, 1), stage.stage, stage.restaurant) + (stage.level < 1 ? "endless\n" : "");
			script += std::string(rules ? "load\n" : "") + (isFilmed ? "film\n" : "") + "play\n" + (isFilmed || isRecorded ? "sleep 5\n" : "");
			EXPECT_EQ(PlayGame(script, {.seed = seed}), 0);
			Gameplay::GameplayManager::IsEndless = false; // who leaves a level does that
			return result;
		}

		// Those that are asked for: RESTAURANT=4 LEVEL=3, or LEVEL=3-8.
		static std::vector<Stage> GetChosenStages() {
			auto read = [](const char* name, int missing) {
				const char* text = std::getenv(name);
				std::vector<std::string> ends = Strings::Split(text ? text : "", "-");
				return std::pair(ParseInt(ends.front()).value_or(1), ParseInt(ends.back()).value_or(missing));
			};
			int restaurant = read("RESTAURANT", 1).first;
			auto [first, last] = read("LEVEL", LEVELS.at(restaurant));
			std::vector<Stage> stages;
			for (int level = first; level <= last; level++) {
				for (int stage = 1; stage <= (level == 0 || restaurant == 100 ? 1 : 3); stage++) {
					stages.push_back({level, stage, restaurant});
				}
			}
			return stages;
		}

		static inline const std::map<int, int> LEVELS = {{1, 20}, {4, 30}, {5, 24}, {6, 24}, {100, 10}}; // by restaurant
		static inline bool isFilmed = false;
		static inline bool isRecorded = false;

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

		static Routine LoadEndless() {
			Gameplay::GameplayManager::LevelStarted = false;
			LoadRestaurantManager::Instance()->LoadGameplayEndless(stage.restaurant, {}, [] { Gameplay::GameplayManager::Instance()->OnStartGameplay(true); }, true);
			co_await Until([] { return Gameplay::GameplayManager::LevelStarted; });
		}

		// As players come to the stage who have done its lesson.
		static Routine Upgrade() {
			Gameplay::APIManager::SetFinishedTutorial(TutorialEvent::None, stage.restaurant, stage.level, stage.stage, false);
			const std::vector<UpgradeData> rows = TableUpgrade::GetUpgradeCfg(stage.restaurant)->datas.value();
			for (auto [id, level] : GetUpgrades(stage, rows)) {
				DataManager::Instance()->GetDataRes(stage.restaurant)->dataUpgrade->SaveUpgradeData({id, level, 1});
				auto row = std::ranges::find(rows, id, &UpgradeData::id);
				Gameplay::RestaurantUpgradeManager::Instance()->UpgradeItem(stage.restaurant, row->configName); // its kitchen may stand already
			}
			co_return;
		}

		static inline ModestPlayer* player = nullptr;
		static inline LevelReport* report = nullptr;
		static inline const GameplayDataRow* rules = nullptr;
		static inline Stage stage;
	};
}

TEST_F(PlayedLevelsTest, FirstStagesAreWonWithSomeToSpareAndLostByStandingStill) {
	for (auto [restaurant, levels] : LEVELS) {
		for (int level = 1; level <= levels; level += restaurant == 1 && level < 10 ? 1 : 5) {
			SCOPED_TRACE(Format("restaurant {0}, level {1}", restaurant, level));
			LevelReport result = Play({level, 1, restaurant}, ModestPlayer(NEWCOMER_PACE));
			EXPECT_TRUE(result.isWon);
			EXPECT_EQ(result.shown, result.coins) << "the result tells another sum than the player gets";
			EXPECT_GE(result.score, result.goal * 1.15) << "too close for a first time";
			EXPECT_GE(result.seconds, 55);
			EXPECT_LE(result.seconds, 125);
			EXPECT_FALSE(Play({level, 1, restaurant}, ModestPlayer(NEWCOMER_PACE, Habit::StandsStill)).isWon);
		}
	}
}

// All that there are: RESTAURANT=4 ./test --gtest_also_run_disabled_tests --gtest_filter='*EveryStage*'
TEST_F(PlayedLevelsTest, DISABLED_EveryStageCanBeWonAndIsLostByStandingStill) {
	for (const Stage& stage : GetChosenStages()) {
		SCOPED_TRACE(Format("restaurant {0}, level {1}, stage {2}", stage.restaurant, stage.level, stage.stage));
		EXPECT_TRUE(Play(stage, ModestPlayer(NEWCOMER_PACE)).isWon);
		EXPECT_FALSE(Play(stage, ModestPlayer(NEWCOMER_PACE, Habit::StandsStill)).isWon);
	}
}

// The weekly event's. A mishap ends it, and each step brings one nearer.
TEST_F(PlayedLevelsTest, LevelsWithoutEndGrowHarderUntilTheyAreLost) {
	for (int restaurant : {1, 4, 5, 6}) {
		SCOPED_TRACE(restaurant);
		LevelReport result = Play({0, 1, restaurant}, ModestPlayer(NEWCOMER_PACE));
		EXPECT_FALSE(result.isWon);
		EXPECT_GE(Gameplay::GameplayManager::CurrentLevel, 4) << "it ends too soon";
		EXPECT_GE(result.seconds, 120);
		EXPECT_LE(result.seconds, 600);
		EXPECT_LE(Play({0, 3, restaurant}, ModestPlayer(NEWCOMER_PACE)).seconds, 900) << "nobody has the time for it, with the best kitchen";
	}
}

TEST_F(PlayedLevelsTest, SameChanceAndTouchesGiveTheSameResult) {
	LevelReport first = Play({8, 3}, ModestPlayer(NEWCOMER_PACE), 5);
	LevelReport other = Play({8, 3}, ModestPlayer(NEWCOMER_PACE), 6);
	LevelReport again = Play({8, 3}, ModestPlayer(NEWCOMER_PACE), 5);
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
		EXPECT_EQ(Play({2}, ModestPlayer(NEWCOMER_PACE), 1, &row).end, End::WON);
		EXPECT_EQ(Play({2}, ModestPlayer(NEWCOMER_PACE, goal.badHabit), 1, &row).end, goal.badEnd);
	}
}

// What the goals are set by: RESTAURANT=4 LEVEL=3-8 ./test --gtest_also_run_disabled_tests --gtest_filter='*PrintTable'
// A score of 125 % of the goal has a quarter to spare. Without a LEVEL all of the restaurant are played, which takes minutes.
TEST_F(PlayedLevelsTest, DISABLED_PrintTable) {
	Log::SetQuiet(true);
	std::setvbuf(stdout, nullptr, _IOLBF, 0);
	std::printf("level stage pace result goal score   %%  coins combo guests left burnt trashed seconds waiting lowest\n");
	for (const Stage& stage : GetChosenStages()) {
		for (float pace : {NEWCOMER_PACE, 0.7f, 1.2f}) {
			LevelReport result = Play(stage, ModestPlayer(pace));
			std::printf("%5d %5d %.2f %-6s %4d %5d %3d  %5d %5d %6d %4d %5d %7d %7.1f %7.1f %6.2f\n", stage.level, stage.stage, pace, result.isWon ? "won" : "lost",
				result.goal, result.score, result.goal > 0 ? result.score * 100 / result.goal : 0, result.coins, result.combo, result.served, result.left, result.burnt,
				result.trashed, result.seconds, result.waiting, result.lowest);
		}
	}
	Log::SetQuiet(false);
}

// To look at a level in motion: LEVEL=3 ./test --gtest_also_run_disabled_tests --gtest_filter='*TakePictures'
// The pictures lie in out/level.
TEST_F(PlayedLevelsTest, DISABLED_TakePictures) {
	isFilmed = true;
	Play(GetChosenStages().front(), ModestPlayer(NEWCOMER_PACE));
	isFilmed = false;
}

// To hear a level: LEVEL=3 ./test --gtest_also_run_disabled_tests --gtest_filter='*RecordSound'
// What a speaker would play lies in out/level.wav, and beside it when each clip began.
TEST_F(PlayedLevelsTest, DISABLED_RecordSound) {
	isRecorded = true;
	Play(GetChosenStages().front(), ModestPlayer(NEWCOMER_PACE));
	isRecorded = false;
	SpeakerRecorder::Save("out/level.wav");
}
