#include "engine/core/Node.h"
#include "engine/core/Time.h"
#include "engine/play/ScriptPlayer.h"
#include "engine/ui/Image.h"
#include "engine/values/Format.h"
#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/level/APIManager.h"
#include "game/level/GameplayManager.h"
#include "game/level/customers/CustomersManager.h"
#include "game/level/kitchen/HierachyItem.h"
#include "game/level/kitchen/RestaurantController.h"
#include "game/quests/DailyQuestManager.h"
#include "game/quests/DataAchievement.h"
#include "game/quests/DataDailyQuest.h"
#include "tests/play/skills/ModestPlayer.h"
#include "tests/support/PlayGame.h"

#include <gtest/gtest.h>

#include <array>

using Gameplay::GameplayManager;

namespace {
	// What happens in a level, for somebody who only looks on: ticks in the guests' bubbles, black food, the lid of the bin, the
	// combo bar and the purse.
	class Onlooker {
	public:
		std::map<std::string, int> dishes; // served
		int guests = 0; // who got everything
		int left = 0;   // who didn't wait for it
		int burnt = 0;
		int trashed = 0;
		int combos = 0; // of five
		int coins = 0;

		// Of these; of all without names.
		int CountDishes(const std::set<std::string>& names = {}) const {
			int count = 0;
			for (const auto& [name, served] : dishes) {
				count += names.empty() || names.contains(name) ? served : 0;
			}
			return count;
		}

		// From a level's beginning until its result has paid.
		Routine Watch(int restaurant) {
			int before = DataManager::Instance()->GetRestaurantCoins(restaurant);
			auto lids = std::make_shared<int>();
			Gameplay::RestaurantController::Instance()->TryGetHierachyItem("Trash")->onAnimationState_Start.Add(
				Action<HierachyItemPart*, TrackEntry*>([lids](HierachyItemPart* bin, TrackEntry*) { *lids += bin->GetAnimationName() == "throw"; }));
			const std::vector<KitchenRules::Food> black = KitchenRules::Read().GetBurnt();
			Ref<Node> comboBar = ScriptPlayer::Find("comboBarFillImage");
			double end = 0;
			while (end == 0 || Time::now < end) {
				if (GameplayManager::LevelStarted) {
					LookAtFood(black);
					bool isFull = comboBar && comboBar->Get<Image>()->GetFillAmount() == 1;
					combos += isFull && !std::exchange(isComboFull, isFull);
					isComboFull = isFull;
				} else if (end == 0) {
					end = Time::now + 1; // the last ticks are on their way
				}
				LookAtGuests();
				co_await NextFrame();
			}
			trashed = *lids;
			while (!ScriptPlayer::Find("btnGreat") && !ScriptPlayer::Find("btnRetry")) {
				co_await NextFrame();
			}
			coins = DataManager::Instance()->GetRestaurantCoins(restaurant) - before;
		}

	private:
		struct Bubble {
			std::array<std::string, 3> dishes;
			std::array<bool, 3> ticks{};
			bool IsDone() const {
				for (size_t i = 0; i < dishes.size(); i++) {
					if (!dishes[i].empty() && !ticks[i]) {
						return false;
					}
				}
				return true;
			}
		};

		void LookAtFood(const std::vector<KitchenRules::Food>& black) {
			std::set<const HierachyItemPart*> now;
			for (const KitchenRules::Food& food : black) {
				for (const HierachyItemPart* part : Gameplay::RestaurantController::Instance()->TryGetHierachyItem(food.item)->FindActives(true, food.state)) {
					now.insert(part);
					burnt += !blackFood.contains(part);
				}
			}
			blackFood = now;
		}

		void LookAtGuests() {
			for (const auto& [name, guest] : Gameplay::CustomersManager::GetCustomers()) {
				bool isShown = guest.panel->FatherTransform && guest.panel->FatherTransform->IsActiveInTree();
				if (isShown) {
					LookAtBubble(bubbles[name], *guest.panel);
				} else if (auto bubble = bubbles.find(name); bubble != bubbles.end()) {
					left += GameplayManager::LevelStarted && !bubble->second.IsDone();
					bubbles.erase(bubble);
				}
			}
		}

		// A slot holds its tick, and the picture of the dish until it is served.
		void LookAtBubble(Bubble& bubble, const Gameplay::OrderFoodPanel& panel) {
			bool wasDone = bubble.IsDone();
			for (size_t i = 0; i < bubble.dishes.size(); i++) {
				Node* slot = panel.GetTransformItem(int(i));
				if (!slot->IsActive()) {
					continue;
				}
				if (slot->GetChild(0)->IsActive()) {
					dishes[bubble.dishes[i]] += !std::exchange(bubble.ticks[i], true);
				} else if (slot->GetChildCount() > 1) {
					bubble.dishes[i] = slot->GetChildren().back()->name;
				}
			}
			guests += !wasDone && bubble.IsDone();
		}

		std::map<std::string, Bubble> bubbles; // by guest
		std::set<const HierachyItemPart*> blackFood;
		bool isComboFull = false;
	};

	struct Level {
		int number;
		int restaurant = 1;
		float pace = 0.6f; // seconds a touch
		bool isForgetful = false; // leaves meat on the grill until it is black
		bool forbidsBurning = false;
		bool countsGuests = false;
		bool isWon = true;
	};

	enum Quest { TOPPINGS = 2, GUESTS = 4, STARS = 5, COINS = 8, GUESTS_HERE = 38, DRINKS = 50, DISHES, LEVELS, COMBOS, NOTHING_BURNT = 101, NOBODY_LEFT,
		NOTHING_TRASHED = 901, NO_MISHAP };

	// What quests and achievements say after a level, against what was seen in it.
	class CountedLevelsTest : public testing::Test {
	protected:
		static void SetUpTestSuite() {
			ScriptPlayer::AddCommand("know_lesson", "", [](ScriptPlayer::Words) -> Routine {
				Gameplay::APIManager::SetFinishedTutorial(TutorialEvent::None, level.restaurant, level.number, 1, false);
				co_return;
			});
			ScriptPlayer::AddCommand("play_counted", "", [](ScriptPlayer::Words) { return PlayCounted(); });
		}

		// All quests at once, which no player ever has.
		static void BeginQuests() {
			auto& rows = GameConfigManager::Get<TableDailyQuest>()->config;
			rows.push_back({.id = NOTHING_TRASHED, .score = 9, .action = DailyQuestAction::WIN_LEVEL_WITHOUT_TRASHING_FOOD});
			rows.push_back({.id = NO_MISHAP, .score = 9, .action = DailyQuestAction::WIN_LEVEL_WITHOUT_VIOLATING_CONSTRAINT});
			rows.push_back({.id = GUESTS_HERE, .score = 9, .action = DailyQuestAction::SERVE_CUSTOMERS_IN_REST});
			auto* store = DataManager::Get<DataDailyQuest>();
			DailyQuestManager::listQuestIdsActive = {TOPPINGS, GUESTS, STARS, COINS, GUESTS_HERE, DRINKS, DISHES, LEVELS, COMBOS, NOTHING_BURNT, NOBODY_LEFT,
				NOTHING_TRASHED, NO_MISHAP};
			store->SetIds("list_ids", DailyQuestManager::listQuestIdsActive);
			store->SaveModelState({.id = GUESTS_HERE, .res_id = level.restaurant});
		}

		static Routine PlayCounted() {
			BeginQuests();
			RoutineHandle watch = Routines::Start(nullptr, onlooker.Watch(level.restaurant));
			if (level.isForgetful) {
				co_await ScriptPlayer::Do("tap MeatTray");
				co_await Until([] { return onlooker.burnt > 0; });
			}
			ModestPlayer player(level.pace);
			co_await player.Play(report);
			co_await Until([&] { return watch.IsDone(); });
			for (int id : DailyQuestManager::listQuestIdsActive) {
				quests[id] = DataManager::Get<DataDailyQuest>()->GetModelData(id).score;
			}
			for (int id : {7, 8, 9, 10, 11, 12, 13, 101}) {
				achievements[id] = DataManager::Get<DataAchievement>()->GetAchievementData(id).Score;
			}
		}

		void Play(const Level& newLevel) {
			level = newLevel;
			onlooker = {};
			EXPECT_EQ(PlayGame(Format("taught\nknow_lesson\nlevel {0} 1 {1}\nplay_counted\n", level.number, level.restaurant)), 0);
		}

		static inline Level level;
		static inline LevelReport report;
		static inline Onlooker onlooker;
		static inline std::map<int, int> quests;
		static inline std::map<int, int> achievements;
	};
}

TEST_F(CountedLevelsTest, QuestsAndAchievementsSayWhatHappened) {
	constexpr float SLOW = 1.2f;
	const Level levels[] = {{.number = 5, .isForgetful = true}, {.number = 8, .forbidsBurning = true}, {.number = 10, .pace = SLOW}, {.number = 13, .countsGuests = true},
		{.number = 8, .restaurant = 4}, {.number = 12, .pace = SLOW, .isWon = false}};
	Onlooker all;
	for (const Level& one : levels) {
		SCOPED_TRACE(Format("restaurant {0}, level {1}", one.restaurant, one.number));
		Play(one);
		const Onlooker& seen = onlooker;
		ASSERT_EQ(report.isWon, one.isWon);
		EXPECT_GT(seen.guests, 9);
		all.left += seen.left;
		all.burnt += seen.burnt;
		all.trashed += seen.trashed;
		all.combos += seen.combos;

		int won = one.isWon;
		int drinks = won * seen.CountDishes({"Coffee", "Juice", "Lemonade"});
		int toppings = won * (seen.CountDishes({"GardenBurger", "CheeseBurger", "SalsaTaco", "GuacTaco"}) + 2 * seen.CountDishes({"DeluxeBurger", "FiestaTaco"}));
		int coins = won * seen.coins;
		EXPECT_EQ(quests, (std::map<int, int>{{DRINKS, drinks}, {DISHES, won * seen.CountDishes()}, {LEVELS, won}, {COMBOS, won * seen.combos},
			{TOPPINGS, toppings}, {GUESTS, won * seen.guests}, {GUESTS_HERE, won * seen.guests}, {STARS, won}, {COINS, coins},
			{NOTHING_BURNT, won && seen.burnt == 0}, {NOBODY_LEFT, won && seen.left == 0}, {NOTHING_TRASHED, won && seen.trashed == 0},
			{NO_MISHAP, won && seen.burnt + seen.left + seen.trashed == 0}}));
		int burgers = won * seen.CountDishes({"Burger", "GardenBurger", "CheeseBurger", "DeluxeBurger"});
		EXPECT_EQ(achievements, (std::map<int, int>{{7, toppings}, {8, won && one.forbidsBurning}, {9, won && one.countsGuests}, {10, won}, {11, won}, {12, won},
			{13, coins}, {101, burgers}}));
	}
	EXPECT_GT(all.left, 0);
	EXPECT_GT(all.burnt, 0);
	EXPECT_GT(all.trashed, 0);
	EXPECT_GT(all.combos, 0);
}

// By now the player is further.
TEST(QuestButtonTest, OpensTheLevelThatAQuestNames) {
	ScriptPlayer::AddCommand("go_to_first_level", "", [](ScriptPlayer::Words) -> Routine {
		DailyQuestManager::OnTaskAction(DailyQuestAction::REACH_STARS, {.task_param = 1, .res_id = 1}, nullptr);
		co_return;
	});
	EXPECT_EQ(PlayGame("taught\nwait MeatTray 10\nend won 200 0 0 9\nwait btnGreat 10\ntap btnGreat\nexpect UILevelGoal/txtNameRestaurant \"Level 2\" 20\n"
		"sleep 1\ntap UILevelGoal/btnClose\nsleep 1\ngo_to_first_level\nexpect UILevelGoal/txtNameRestaurant \"Level 1\" 5\n"), 0);
}
