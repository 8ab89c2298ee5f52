/*
 * Checks the rules by which touching an item changes states, hides food or serves a dish. Touches
 * builds a grill with the rules under test beside plates and a bin, and calls the item's touch
 * methods directly, so no time between taps is involved. Serving adds two customers with orders, a
 * clock set by hand and the prices that serving needs. There the order is BuildGrill, then Seat,
 * then touches or Wait. Results are read as state strings, customers' open orders and the counters
 * of GameplayManager.
 */
#include "engine/values/Clock.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"
#include "game/level/customers/CustomersManager.h"
#include "game/level/hud/CachingFoodOrder.h"
#include "game/level/testers/Hero.h"
#include "tests/game/level/kitchen/SmallKitchen.h"

using Gameplay::ConfigsManager;
using Gameplay::CustomersManager;
using Gameplay::OrderFoodPanel;
using Gameplay::RestaurantUpgradeManager;
using Gameplay::TutorialManager;

namespace {
	// A grill whose touches follow the rules, two plates, a bin.
	class Touches : public SmallKitchen {
	protected:
		void BuildGrill(const std::string& rules, const std::string& more = "") {
			// The rules are pasted into the grill's record, and more follows the bin's, so a text
			// passed as more must begin with a comma.
			Build(R"({"Grill":{"parts":2,)" + rules + R"(},"Plate":{"parts":3},"Trash":{})" + more + "}", R"([{"configName":"Plate","level":1}])");
			for (int i : {0, 1}) {
				Show("Grill", i, "ready");
				// Plate 0 stays hidden, so plates read "- idle idle" at the start and the first
				// one that can take food is part 1.
				Show("Plate", i + 1, "idle");
			}
			Show("Trash", 0, "idle");
		}
		void Show(const std::string& item, int part, const std::string& state) {
			Get(item, part)->SetActive(true, true);
			Get(item, part)->SetState(state, true, false);
		}
		void Press(int part = 0) { Get("Grill")->OnPointerDown(Get("Grill", part)); }
	};

	// Mina and Kofi wait for their orders.
	class Serving : public Touches {
	protected:
		void SetUp() override {
			// The clock is fixed before the managers are created, so they start from the same time
			// in each run.
			Clock::SetManual(DateTime(2024, 5, 1));
			Touches::SetUp();
			TableGlobal& table = *GameConfigManager::Instance()->tableGlobal;
			table.delayAutoServeBoost = 1;
			table.delayAutoServeBoost_Bubble = 0;
			Node::Create("Customers")->Add<CustomersManager>();
			Node::Create("Dishes")->Add<CachingFoodOrder>();
			// SetMain replaces the whole configuration, so this changes a copy and keeps what the
			// base class has set.
			Configs configs = ConfigsManager::Instance()->Main();
			configs._DefaultCustomerAnimationState = {.walk = "walk", .idle = "idle", .sad = "sad", .angry = "angry", .happy = "happy", .walkAngry = "walkAngry"};
			ConfigsManager::Instance()->SetMain(configs);
			ConfigsManager::Instance()->SetRestConfig(REST, {.serveItemIngredients = {{"Burger", 0, {{"Plate"}}}, {"Fries", 0, {{"Plate"}}}}});
			Gameplay::GameplayDataManager::Instance()->SetCurrentRows(Gameplay::GameplayDataRow{.isFinish = 1, .winScore = 100, .timeCusWait = 60, .timeBar = 100}, {});
		}
		void Seat(const std::string& minasOrder, const std::string& kofisOrder) {
			GameplayManager::Instance()->ResetStatusVariables(true);
			GameplayManager::LevelStarted = true;
			RestaurantUpgradeManager::Instance()->UpdateCoinOfServeItemList();
			// Replaces the empty file that Build wrote, so Seat must come after the kitchen is
			// built.
			Write("Customers.json", R"({"validPositionCount":2,"customerItemDataList_s":[{"name":"mina","transform":{"scale":{"x":1,"y":1,"z":1}}},
				{"name":"kofi","transform":{"scale":{"x":1,"y":1,"z":1}}}]})");
			ASSERT_TRUE(CustomersManager::Instance()->LoadCustomers(REST));
			CustomersManager::Instance()->SetupCustomers(REST, kitchen->node);
			OrderFoodPanel::OnSetupLevel();
			for (const auto& [name, order] : {std::pair("mina", minasOrder), std::pair("kofi", kofisOrder)}) {
				// No rule in these tests serves Soup, so a customer still waits after getting the
				// other dish. Count therefore starts at 2 and drops to 1.
				CustomersManager::Instance()->SetOrderFoodsToPanel(name, {order, "Soup"});
				CustomersManager::GetCustomers().at(name).go->SetActive(true);
				CustomersManager::GetCustomers().at(name).panel->Begin();
			}
			Run(0.5);
		}
		void Wait(double seconds) {
			// Clock and frames advance together in steps of 0.1 s, for code that reads either of
			// them. A started step is run in full: 0.25 s takes three.
			for (; seconds > 0; seconds -= 0.1) {
				Clock::Advance(0.1);
				Run(0.1);
			}
		}
		// What a customer still waits for.
		size_t Count(const std::string& customer) { return CustomersManager::GetCustomers().at(customer).panel->GetOrderMiss().size(); }
	};
}

TEST_F(Touches, TheFirstPartThatFitsTakesTheFood) {
	BuildGrill(R"("InteractToChangeState":{"interactions":[
		{"type":3,"thisItemState":{"name":"ready"},"targetItemName":"Plate","targetAnim_From":"idle","targetAniName_To":"ready","hideWhenChangeState":true},
		{"type":3,"thisItemState":{"name":"ready"},"targetItemName":"Oven","targetAniName_To":"ready"},
		{"type":3,"thisItemState":{"name":"cook"},"targetAniName_To":"burnt"},
		{"type":2,"targetItemName":"Trash","targetAniName_To":"burnt","ownerPlayAnimationAfter":{"name":"idle"}}]})");
	GameplayManager::LevelStarted = false;
	Press();
	EXPECT_EQ(States("Grill"), "ready ready") << "food was touched before the level began";
	GameplayManager::LevelStarted = true;
	// The first rule fits: plate 1 turns ready and the touched grill part hides. The next press,
	// on part 1, finds plate 1 taken and fills plate 2.
	Press();
	EXPECT_EQ(States("Plate"), "- ready idle");
	EXPECT_EQ(States("Grill"), "- ready");
	Press(1);
	EXPECT_EQ(States("Plate"), "- ready ready");
	Show("Grill", 1, "ready");
	Press(1); // no plate is left, and there is no oven
	EXPECT_EQ(States("Grill"), "- ready");
	EXPECT_EQ(log.Count(), 0u) << log.Text();

	Show("Grill", 1, "cook"); // the rule without a target is about the touched part
	Press(1);
	EXPECT_EQ(States("Grill"), "- burnt");
	// A double click is matched against type 2, whose rule names no state, so the burnt part fits.
	// The bin changes first, then the touched part plays idle and is remembered as the last one
	// thrown away.
	Get("Grill")->OnDoubleClick(Get("Grill", 1));
	EXPECT_EQ(States("Trash"), "burnt");
	EXPECT_EQ(States("Grill"), "- idle");
	EXPECT_EQ(GameplayManager::Instance()->LastTrashPart, Get("Grill", 1));
}

TEST_F(Touches, OneTouchCanChangeAllParts) {
	BuildGrill(R"("InteractToChangeState":{"runAllParts":true,"interactions":[
		{"type":3,"thisItemState":{"name":"ready"},"targetItemName":"Plate","targetAniName_To":"ready","hideWhenChangeState":true}]})");
	// With runAllParts one touch fills both visible plates, where the test above needs a press for
	// each. Plate 0 is hidden and is passed over.
	Press();
	EXPECT_EQ(States("Plate"), "- ready ready"); // the grill was hidden only after the last one
	EXPECT_EQ(States("Grill"), "- ready");
}

TEST_F(Touches, EveryConditionOfARuleCounts) {
	struct {
		const char* conditions;
		bool holds;
	} cases[] = {
		{R"("thisItemUpgradeIndex":0)", true},
		{R"("thisItemUpgradeIndex":1)", false},
		{R"("thisItemAnimationPausing":1)", true},
		{R"("thisItemAnimationPausing":0)", false},
		{R"("targetAnim_From":"cook")", false},
		{R"("targetAnimationPausing":1)", true},
		{R"("targetAnimationPausing":0)", false},
		{R"("whenFoodTimerInState":0)", false},
		{R"("thisItemState":{"name":"ready","isComplete":true})", false},
	};
	for (const auto& [conditions, holds] : cases) {
		// The condition is added to a rule that otherwise fits, so a plate that stays idle is due
		// to that condition alone. Each case builds a new kitchen, since a press that works uses
		// up a plate.
		BuildGrill(R"("InteractToChangeState":{"interactions":[{"type":3,"targetItemName":"Plate","targetAniName_To":"ready",)" + std::string(conditions) + "}]}");
		Press();
		EXPECT_EQ(States("Plate"), holds ? "- ready idle" : "- idle idle") << conditions;
	}
	// That of another item must be met exactly, unless there is no such item.
	for (const auto& [extra, holds] : {std::pair(R"("extraItemName":"Trash")", false), std::pair(R"("extraItemName":"Oven")", true)}) {
		// The extra item stands beside the list of interactions, not inside a rule. Trash exists
		// and its condition isn't met, which blocks the change; there is no Oven, so its condition
		// is passed over.
		BuildGrill(R"("InteractToChangeState":{"interactions":[{"type":3,"targetItemName":"Plate","targetAniName_To":"ready"}],)" + std::string(extra) + "}");
		Press();
		EXPECT_EQ(States("Plate"), holds ? "- ready idle" : "- idle idle") << extra;
	}
}

TEST_F(Touches, TheOwnerStopsOrPlaysBeforeTheChange) {
	BuildGrill(R"("InteractToChangeState":{"interactions":[
		{"type":3,"thisItemState":{"name":"ready"},"targetItemName":"Plate","pauseAndSetOwnerPoseAtPercentBefore":50},
		{"type":3,"thisItemState":{"name":"cook"},"targetItemName":"Plate","ownerPlayAnimationBefore":{"name":"idle"},"pauseAndSetOwnerPoseAtPercentAfter":20}]})");
	Press();
	Run(0.5);
	// The owner is held at half of its animation. The rule names no new state for the plates, so
	// they stay idle.
	EXPECT_NEAR(Get("Grill", 0)->GetSpinePercent(), 0.5f, 0.01f);
	EXPECT_EQ(States("Plate"), "- idle idle");
	Show("Grill", 0, "cook");
	Press();
	Run(0.5);
	EXPECT_EQ(States("Grill"), "idle ready");
	// Idle lasts 1 s and would be about half through by now if it ran. It is held at 20 percent
	// instead.
	EXPECT_NEAR(Get("Grill", 0)->GetSpinePercent(), 0.2f, 0.01f);
}

TEST_F(Touches, FoodThatIsHiddenMayBeThrownAway) {
	BuildGrill(R"("InteractToHide":{"interactions":[{"type":1,"animation":{"name":"ready"}},{"type":3,"animation":{"name":"burnt"},"isTrash":true}]})");
	// The rule for ready food is of type 1, so a press leaves the part alone and the click hides
	// it. That rule isn't marked as trash, and the count stays 0.
	Press();
	EXPECT_EQ(States("Grill"), "ready ready");
	Get("Grill")->OnClick(Get("Grill", 0));
	EXPECT_EQ(States("Grill"), "- ready");
	EXPECT_EQ(GameplayManager::TrashedCount, 0);
	Show("Grill", 0, "burnt");
	Press();
	EXPECT_EQ(States("Grill"), "- ready");
	EXPECT_EQ(GameplayManager::TrashedCount, 1);
}

TEST_F(Touches, DevelopersSeeWhyARuleFails) {
	BuildGrill(R"("InteractToChangeState":{"interactions":[{"type":3,"thisItemState":{"name":"cook"},"targetItemName":"Plate","targetAniName_To":"ready"}]})");
	Press();
	EXPECT_EQ(log.Count(), 0u);
	// The reason is logged once a Hero names the item and the element. Before that the same
	// failing press is silent.
	auto* hero = Node::Create("Hero")->Add<Gameplay::Hero>();
	hero->interactToChangeStateItemName = "Grill";
	hero->interactToChangeStateElementIndex = 0;
	Press();
	EXPECT_EQ(log.Count("InteractToChangeState không chạy ở Plate (index 1) vì: KO trùng ANIM!\nanim đã config: anim: cook, isComplete: False\n"
		"anim hiện tại trên game: ready"), 1u) << log.Text();
}

TEST_F(Serving, ADishGoesToWhoeverOrderedIt) {
	BuildGrill(R"("InteractToServe":{"interactions":[
		{"type":1,"serveItemName":"Fries"},
		{"type":3,"ownerAnimation":{"name":"cook"},"serveItemName":"Burger"},
		{"type":3,"ownerAnimation":{"name":"ready"},"serveItemName":"Fries"},
		{"type":3,"ownerAnimation":{"name":"ready"},"serveItemName":"Burger","hideOwnerWhenServe":false,"ownerPlayAnimationWhenServe":{"name":"idle"}}]},
		"InteractToChangeState":{"interactions":[{"type":3,"targetItemName":"Trash","targetAniName_To":"burnt"}]})");
	Seat("Cola", "Burger");
	// One press goes through the list: the first rule is for clicks, the second wants cook, and
	// nobody ordered Fries. The fourth serves Kofi's burger, and its hideOwnerWhenServe keeps the
	// part in place to play idle.
	Press();
	EXPECT_EQ(Count("mina"), 2u);
	EXPECT_EQ(Count("kofi"), 1u);
	EXPECT_EQ(GameplayManager::ServedFoodNumber, 1);
	EXPECT_EQ(States("Grill"), "idle ready");
	EXPECT_EQ(States("Trash"), "burnt"); // the same touch goes on to the item's other rules
	Press(1);
	EXPECT_EQ(States("Grill"), "idle ready"); // nobody wants another one
	EXPECT_EQ(GameplayManager::ServedFoodNumber, 1);
}

TEST_F(Serving, AnotherItemMayHoldTheDish) {
	BuildGrill(R"("InteractToServe":{"interactions":[{"type":3,"ownerName":"Plate","ownerAnimation":{"name":"ready"},"serveItemName":"Burger"},
		{"type":1,"ownerName":"Oven","serveItemName":"Burger"}]})");
	Seat("Burger", "Burger");
	Press();
	EXPECT_EQ(GameplayManager::ServedFoodNumber, 0);
	Show("Plate", 2, "ready");
	// The grill is touched, but the rule looks for a ready plate. The first press found none; now
	// plate 2 gives the dish and hides, while the grill stays as it is.
	Press();
	EXPECT_EQ(GameplayManager::ServedFoodNumber, 1);
	EXPECT_EQ(States("Plate"), "- idle -");
	EXPECT_EQ(States("Grill"), "ready ready");
	Get("Grill")->OnClick(Get("Grill", 0));
	EXPECT_EQ(log.Count("OnInteractToServe, not found ownerName: Oven when clicked item: Grill"), 1u) << log.Text();
}

TEST_F(Serving, TheHelpingHandTakesWhatWaitsForLong) {
	BuildGrill(R"("InteractToServe":{"triggerOnPointerDownAfterServeSuccessWhenUsingAutoServeBoost":true,
		"interactions":[{"type":3,"ownerAnimation":{"name":"ready"},"serveItemName":"Burger"}]},
		"InteractToChangeState":{"interactions":[{"type":3,"targetItemName":"Trash","targetAniName_To":"cook"}]})");
	Seat("Burger", "Burger");
	Wait(2);
	EXPECT_EQ(GameplayManager::ServedFoodNumber, 0);
	GameplayManager::Instance()->SetBoostFromMap(BOOST_TYPE::HAPPY_HAND);
	TutorialManager::HasTutorial = true;
	// The boost is on, but a tutorial holds it back, and so does the pause that follows. Each is
	// lifted before the next step so that its effect shows by itself.
	Wait(1);
	EXPECT_EQ(GameplayManager::ServedFoodNumber, 0);
	TutorialManager::HasTutorial = false;
	GameplayManager::IsPausedOrStoppedAllMotions = QuillBarrow::BOOL_EXTRA::TRUE;
	Wait(1);
	EXPECT_EQ(GameplayManager::ServedFoodNumber, 0);
	GameplayManager::IsPausedOrStoppedAllMotions = QuillBarrow::BOOL_EXTRA::FALSE;
	// Sets the state anew, which starts this part's wait again. Half a second later part 0 is
	// served and part 1, short of the delay of 1 s, isn't; after another second it is.
	Show("Grill", 1, "ready"); // just done
	Wait(0.5);
	EXPECT_EQ(GameplayManager::ServedFoodNumber, 1);
	EXPECT_EQ(States("Grill"), "- ready");
	// The helping hand gives no touch of its own. The trigger option in the rules makes the served
	// part act as if pressed, which runs the rule for the bin.
	EXPECT_EQ(States("Trash"), "cook"); // it presses what it has served
	Wait(1);
	EXPECT_EQ(GameplayManager::ServedFoodNumber, 2);
}
