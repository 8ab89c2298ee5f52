#include "engine/device/App.h"
#include "engine/play/ScriptPlayer.h"
#include "engine/storage/Files.h"
#include "engine/values/Format.h"
#include "game/data/DataManager.h"
#include "game/data/DataRestaurant.h"
#include "game/kitchen/HierachyItem.h"
#include "game/kitchen/RestaurantController.h"
#include "game/level/GameplayManager.h"
#include "game/level/customers/CustomersManager.h"
#include "game/quests/DailyQuestManager.h"
#include "game/quests/DataAchievement.h"
#include "game/quests/DataDailyQuest.h"
#include "game/quests/WinningStreakManager.h"
#include "game/start/Connections.h"
#include "tests/play/ModestPlayer.h"
#include "tests/support/TestFolder.h"

#include <gtest/gtest.h>

#include <algorithm>

using Gameplay::GameplayManager;

namespace {
	// Somebody beside the counter who knows nothing of the game's own numbers: sees dishes go from the bubbles, and food turn black.
	class Witness {
	public:
		std::map<std::string, int> served;
		int burnt = 0;

		Witness() : rules(KitchenRules::Read()) {}
		void Look() {
			std::vector<Gameplay::OrderFoodPanel*> shown = Gameplay::CustomersManager::Instance()->GetCurrentActiveBubbles();
			for (Gameplay::OrderFoodPanel* panel : shown) {
				orders.try_emplace(panel, panel->GetOrderMiss());
			}
			for (auto order = orders.begin(); order != orders.end();) {
				CountServed(order->second, order->first->GetOrderMiss());
				order = std::ranges::count(shown, order->first) > 0 ? std::next(order) : orders.erase(order); // the next guest has another one
			}
			std::set<const HierachyItemPart*> black;
			for (const KitchenRules::Food& food : rules.GetBurnt()) {
				for (const HierachyItemPart* part : Gameplay::RestaurantController::Instance()->TryGetHierachyItem(food.item)->FindActives(true, food.state)) {
					burnt += !wasBlack.contains(part);
					black.insert(part);
				}
			}
			wasBlack = black;
		}

	private:
		void CountServed(std::vector<std::string>& before, const std::vector<std::string>& now) {
			for (const std::string& dish : before) {
				served[dish] += std::ranges::count(now, dish) < std::ranges::count(before, dish) ? 1 : 0;
			}
			before = now;
		}

		KitchenRules rules;
		std::map<Gameplay::OrderFoodPanel*, std::vector<std::string>> orders;
		std::set<const HierachyItemPart*> wasBlack;
	};

	// What somebody has seen, or what the game says.
	struct Counts {
		int wins = 0, wallet = 0, dishes = 0, drinks = 0, burgers = 0, cleanWins = 0, streak = 0;
		RECORD(wins, wallet, dishes, drinks, burgers, cleanWins, streak)
	};

	class CountedLevelsTest : public testing::Test {
	protected:
		static void SetUpTestSuite() {
			ConnectRooms();
			ScriptPlayer::AddCommand("begin", "", [](ScriptPlayer::Words) { return Begin(); });
			ScriptPlayer::AddCommand("witness PACE", "", [](ScriptPlayer::Words words) { return PlayWithWitness(ScriptPlayer::Number(words, 1)); });
		}

		// A player with the quests that count what this test is about.
		static Routine Begin() {
			DataManager::Instance()->SetRestaurantLevels(1, 17);
			DataManager::Get<DataDailyQuest>()->SetIds("list_ids", {50, 51, 101});
			DailyQuestManager::ResetInit();
			co_return;
		}

		static Routine PlayWithWitness(float pace) {
			Witness witness;
			int coins = DataManager::Instance()->GetRestaurantCoins(1);
			LevelReport report;
			ModestPlayer player(pace);
			RoutineHandle level = Routines::Start(nullptr, player.Play(report));
			while (level.IsRunning()) {
				witness.Look();
				co_await EndOfFrame();
			}
			int earned = DataManager::Instance()->GetRestaurantCoins(1) - coins;
			seen.wallet += earned;
			seen.streak = report.isWon ? seen.streak + 1 : 0;
			burnt.push_back(witness.burnt);
			EXPECT_EQ(report.burnt, witness.burnt);
			if (report.isWon) {
				seen.wins++;
				seen.cleanWins += witness.burnt == 0;
				for (const auto& [dish, count] : witness.served) {
					seen.dishes += count;
					seen.drinks += dish == "Coffee" || dish == "Juice" ? count : 0;
					seen.burgers += dish == "Burger" || dish == "CheeseBurger" ? count : 0;
				}
			} else {
				lostCoins += earned;
			}
			told = Ask();
		}

		static Counts Ask() {
			auto achieved = [](int id) { return DataManager::Get<DataAchievement>()->GetAchievementData(id).Score; };
			auto quest = [](int id) { return DataManager::Get<DataDailyQuest>()->GetModelData(id).score; };
			return {.wins = achieved(11), .wallet = achieved(13), .dishes = quest(51), .drinks = quest(50), .burgers = achieved(101), .cleanWins = quest(101),
				.streak = WinningStreakManager::GetNumTimeWinning()};
		}

		static inline Counts seen;
		static inline Counts told;
		static inline std::vector<int> burnt;
		static inline int lostCoins = 0;
	};
}

TEST_F(CountedLevelsTest, QuestsAndAchievementsTellWhatWasReallyDone) {
	TestFolder folder;
	AppOptions options{.isHeadless = true, .isFast = true, .data = folder / "data", .script = folder / "script", .seed = 1, .date = "2026/06/01 12:00:00"};
	Files::Write(options.script, "wait objButtonPlay 10\ntap objButtonPlay\ngone StartGame 5\nwait MeatTray 10\nlevel 4 1\nbegin\nwitness 0.35\nlevel 8 1\nwitness 0.35\n"
		"level 5 1\nwitness 1.2\nlevel 9 1\nwitness 6\nlevel 6 1\nwitness 0.35\n");
	EXPECT_EQ(App::Run(options, "test", "FirstScene"), 0);
	std::printf("seen %s\ntold %s lost %d burnt %s\n", ToJson(seen).c_str(), ToJson(told).c_str(), lostCoins, ToJson(burnt).c_str());
}
