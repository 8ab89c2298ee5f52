#include "game/seasons/EventManager.h"

#include "game/foundation/TimeUtils.h"
#include "game/seasons/DataEventCollection.h"
#include "tests/game/shop/Offers.h"

using EventCL::EventManager;

namespace {
	// A player who has the recipe book. This month's recipe takes two carrots and a leek, and pays from 200 coins on.
	class RecipeBook : public Offers {
	protected:
		void SetUp() override {
			Offers::SetUp();
			Use<TableEventCollection>(R"([{"event_id": 1, "time_from": "2026/05/01 00:00:00", "time_to": "2026/05/15 00:00:00"},
				{"event_id": 2, "time_from": "2026/06/01 00:00:00", "time_to": "2026/06/15 00:00:00", "final_ingredient": {"id": 3},
				"ingredient_datas": [{"id": 1, "goal_number": 2}, {"id": 2, "goal_number": 1, "add_score": 3}]}])");
			settings->unlockBook = {1, 8, 1};
			Open(1, 7);
			Begin(DateTime(2026, 6, 10));
		}
		static void Forget() {
			EventManager::eventData = nullptr;
			EventManager::isCheckHasEvent = false;
		}
		static void Begin(DateTime now) {
			Forget();
			TimeUtils::SyncServerTime(now);
			EventManager::CheckHasEvent();
		}
		static DataEventCollection* Progress() { return DataManager::Get<DataEventCollection>(); }
		static int GetTotal() { return Progress()->GetScore(2, 1) + Progress()->GetScore(2, 2); }
		static void Win(int ingredient) {
			EventManager::indexIngreCollected = ingredient;
			EventManager::OnWinEvent(false, 0);
		}
		// What waits: an ingredient's number, "dish", or nothing.
		static std::string Waits() {
			std::optional<EventCL::IngredientData> ingredient;
			const bool waits = EventManager::HasItemToClaim(ingredient);
			return ingredient ? std::to_string(ingredient->id) : waits ? "dish" : "";
		}
	};
}

TEST_F(RecipeBook, OpensByTheServersCalendar) {
	for (auto [now, id, seconds] : {std::tuple(DateTime(2026, 4, 30, 23, 59, 59), 0, 0), {DateTime(2026, 5, 14, 23, 59, 59), 1, 1},
			 {DateTime(2026, 5, 15), 0, 0}, {DateTime(2026, 6, 1), 2, 14 * 86400}}) {
		Begin(now);
		EXPECT_EQ(EventManager::eventData ? EventManager::eventData->event_id : 0, id) << now.Month() << "/" << now.Day();
		EXPECT_EQ(EventManager::GetTimeRemainingCurrentEvent(), seconds);
	}
	Forget();
	TimeUtils::Forget();
	EventManager::CheckHasEvent();
	EXPECT_EQ(EventManager::eventData, nullptr) << "nobody knows the time";
	TimeUtils::SyncServerTime(DateTime(2026, 6, 1));
	EventManager::CheckHasEvent();
	EXPECT_NE(EventManager::eventData, nullptr) << "only the first login has failed";
}

TEST_F(RecipeBook, CollectsForWinsThatCount) {
	EventManager::OnWinEvent(true, 199);
	EXPECT_EQ(GetTotal(), 0);
	const int told = EventManager::RandomScore()->id;
	EXPECT_EQ(EventManager::GetIndexIngreCollected(), told);
	EXPECT_EQ(EventManager::GetCollected(), -1) << "only named by a warning";
	EventManager::OnWinEvent(true, 200);
	EXPECT_EQ(EventManager::GetCollected(), told);
	EventManager::OnWinEvent(false, 0);
	EXPECT_EQ(Progress()->GetScore(2, told), told == 1 ? 2 : 6) << "the one that the player was told of, until the map has shown it";
	EXPECT_EQ(GetTotal(), Progress()->GetScore(2, told));

	const int before = GetTotal();
	manager->GetDataRes(1)->SetLevels(6);
	EventManager::OnWinEvent(false, 0);
	manager->GetDataRes(1)->SetLevels(7);
	EventManager::ClaimReward(3);
	EventManager::OnWinEvent(false, 0);
	EXPECT_FALSE(EventManager::RandomScore());
	EXPECT_EQ(GetTotal(), before) << "neither before it opens nor after the dish was cooked";
}

TEST_F(RecipeBook, TellsWhatWaits) {
	EXPECT_EQ(Waits(), "");
	Win(1);
	EXPECT_EQ(Waits(), "");
	Win(1);
	EXPECT_EQ(Waits(), "1");
	Win(2);
	EventManager::ClaimReward(1);
	EXPECT_EQ(Waits(), "2");
	EventManager::ClaimReward(2);
	EXPECT_EQ(Waits(), "dish");
	Restart();
	EXPECT_EQ(Waits(), "dish");
	EventManager::ClaimReward(3);
	EXPECT_EQ(Waits(), "");
	EXPECT_EQ(Progress()->RecordsToJson(),
		R"({"2":{"data":[{"score":2,"isClaim":1,"id":1},{"score":3,"isClaim":1,"id":2},{"score":0,"isClaim":1,"id":3}],"eventId":2}})");
	Begin(DateTime(2026, 5, 2));
	EXPECT_EQ(Waits(), "") << "another book";
	EventManager::SetKeyShowPopupOneTime(1);
	EXPECT_TRUE(EventManager::IsShowPopupOneTime(1) && !EventManager::IsShowPopupOneTime(2));
}

// Whoever runs a server may list the same book's next edition early.
TEST_F(RecipeBook, PaysNothingByItselfWhileItRuns) {
	const std::string ingredients = R"("final_ingredient": {"id": 3}, "ingredient_datas": [{"id": 1, "goal_number": 1, "rewards": [{"type": 1, "quantity": 2}]}]})";
	Use<TableEventCollection>(R"([{"event_id": 260601, "time_from": "2026/06/01 00:00:00", "time_to": "2026/06/15 00:00:00", )" + ingredients
		+ R"(, {"event_id": 260901, "time_from": "2026/09/01 00:00:00", "time_to": "2026/09/15 00:00:00", )" + ingredients + "]");
	Begin(DateTime(2026, 6, 10));
	Win(1);
	EXPECT_EQ(Waits(), "1");
	EXPECT_FALSE(EventManager::TakeEarlierGift().HasReward());
	Begin(DateTime(2026, 6, 15));
	EXPECT_TRUE(EventManager::TakeEarlierGift().HasReward()) << "once it is over";
}
