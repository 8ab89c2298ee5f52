#include "engine/device/App.h"
#include "engine/play/ScriptPlayer.h"
#include "engine/storage/Files.h"
#include "game/data/DataManager.h"
#include "game/data/DataRestaurant.h"
#include "game/economy/DataCurrency.h"
#include "game/level/APIManager.h"
#include "game/map/APIItemMapSupport.h"
#include "game/map/APILevelSupport.h"
#include "game/quests/DailyBonusManager.h"
#include "game/start/Connections.h"
#include "tests/support/TestFolder.h"

#include <gtest/gtest.h>

#include <set>

namespace {
	// What is stored of the gifts when a frame ends: whoever is stopped there goes on from it.
	struct Stored {
		int gems, gate, last, welcome;
		auto operator<=>(const Stored&) const = default;
	};

	// The whole game, with a player who is about to get a gift on the map.
	class MapGiftsTest : public testing::Test {
	protected:
		static void SetUpTestSuite() {
			ConnectRooms();
			ScriptPlayer::AddCommand("reach LEVEL KEYS", "", Reach);
			ScriptPlayer::AddCommand("watch", "", [](ScriptPlayer::Words) -> Routine {
				DataManager::Instance()->StartRoutine(Watch());
				co_return;
			});
		}
		void SetUp() override { seen.clear(); }

		// Won all levels of the diner up to this one, and taken what lay behind them.
		static Routine Reach(ScriptPlayer::Words words) {
			int last = int(ScriptPlayer::Number(words, 1));
			DataManager* data = DataManager::Instance();
			for (int level = 1; level <= last; level++) {
				data->SetLevelStage(1, level, level == 7 ? 2 : 1); // where its key lies
			}
			data->SetRestaurantLevels(1, last);
			data->SetRestaurantKeys(1, int(ScriptPlayer::Number(words, 2)));
			for (int gate = 5; gate < last; gate += 5) {
				APILevelSupport::SetKeyClaimGiftState(1, gate);
			}
			Gameplay::APIManager::SetFinishedTutorial(TutorialEvent::None, 1, 1, 1, false);
			DailyBonusManager::SaveDailyBonusState();
			co_return;
		}
		static Routine Watch() {
			while (true) {
				co_await EndOfFrame();
				seen.insert({DataManager::GetDataCurrency()->GetGems(), APILevelSupport::CheckIsClaimGiftByStage(1, 0), APIItemMapSupport::GetKeyClaimGiftUnlockRest(1),
					DataManager::Instance()->GetDataRes(4)->GetClaimRewardOpen()});
			}
		}

		int Play(const std::string& script) {
			APIItemMapSupport::firstTimeOpen = false; // as in a process of its own
			AppOptions options{.isHeadless = true, .isFast = true, .data = folder / "data", .script = folder / "script", .seed = 1};
			Files::Write(options.script, "wait objButtonPlay 10\ntap objButtonPlay\ngone StartGame 5\n" + script);
			return App::Run(options, "test", "FirstScene");
		}

		TestFolder folder;
		static inline std::set<Stored> seen;
	};

	const std::string WIN = "wait pauseButton 20\nwatch\nend won 90 20 10 9\nwait btnGreat 10\ntap btnGreat\n";
	const std::string CLAIM = "wait btnClaim 20\ntap btnClaim\n";
}

TEST_F(MapGiftsTest, AGateGivesItsChestOnce) {
	EXPECT_EQ(Play("wait MeatTray 10\nreach 4 4\nlevel 5 1\n" + WIN + CLAIM + "expect UILevelGoal/txtNameRestaurant \"Level 6\" 20\n"), 0);
	EXPECT_EQ(seen, (std::set<Stored>{{0, 0, 0, 0}, {5, 1, 0, 0}})) << "given and marked in one frame";
	EXPECT_EQ(Play("watch\nexpect UILevelGoal/txtNameRestaurant \"Level 6\" 20\n"), 0);
	EXPECT_EQ(seen.size(), 2u);
}

TEST_F(MapGiftsTest, TheLastKeyLeadsToTheNextRestaurant) {
	EXPECT_EQ(Play("wait MeatTray 10\nreach 20 19\nlevel 17 2\n" + WIN + CLAIM + "wait UINavigation/btnClose 20\nsleep 1\ntap UINavigation/btnClose\n"
		"wait UIUnlockNewRest/btnOk 20\nsleep 1\ntap UIUnlockNewRest/btnOk\ntap UIUnlockNewRest/btnOk\ngone UIUnlockNewRest 20\n"
		"expect UILevelGoal/txtNameRestaurant \"Level 1\" 40\n"), 0);
	EXPECT_EQ(seen, (std::set<Stored>{{0, 1, 0, 0}, {20, 1, 1, 0}, {25, 1, 1, 1}}));
	EXPECT_EQ(Play("watch\nexpect UILevelGoal/txtNameRestaurant \"Level 1\" 40\n"), 0);
	EXPECT_EQ(seen.size(), 3u);
}
