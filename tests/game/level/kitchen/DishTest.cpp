#include "engine/values/Clock.h"
#include "game/level/customers/CustomersManager.h"
#include "game/level/hud/CachingFoodOrder.h"
#include "game/ui/input/PointerDownHandler.h"
#include "tests/game/level/kitchen/SmallKitchen.h"

using Gameplay::CustomersManager;

namespace {
	// The whole way of a dish, under the player's finger: a steak is taken from the tray, cooks, goes onto the plate and to the
	// customer who ordered it, or burns and lands in the bin, whose animation for that is "cook".
	class Dish : public SmallKitchen {
	protected:
		void SetUp() override {
			SmallKitchen::SetUp();
			Node* managers = Node::Create("CustomersManager");
			managers->Add<CustomersManager>();
			managers->Add<CachingFoodOrder>();
			Clock::SetManual(DateTime(2026, 5, 4));
			Configs configs = Gameplay::ConfigsManager::Instance()->Main();
			configs._DefaultCustomerAnimationState = {.walk = "idle", .idle = "idle", .sad = "idle", .angry = "angry", .happy = "idle", .walkAngry = "walkAngry"};
			Gameplay::ConfigsManager::Instance()->SetMain(configs);
			GameplayConfig config;
			config.serveItemIngredients = {{"steak", 0, {{"Tray"}}}};
			config.spineTimeScaleItems = {{.itemName = "Grill"}};
			Gameplay::ConfigsManager::Instance()->SetRestConfig(REST, config);
			Build(R"({
				"Tray":{"RestaurantItem":{"createdWhenLoadScene":true},
					"InteractToCreateOtherItem":{"interactions":[{"type":3,"itemName":"Grill","preChecking":true}]}},
				"Plate":{"RestaurantItem":{"createdWhenLoadScene":true},
					"Gameplay.CollectionItem":{"pieces":[{"pieceName":"dish","atlasName":"plate"},{"pieceName":"meat","atlasName":"meat"}],
						"definitions":[{"stateName":"empty","pieaceNames":["dish"]},{"stateName":"steak","pieaceNames":["dish","meat"]}],"transforms":[[{},{}]]},
					"CreationSpineState":{"creationStates":[{"animationName":"empty"}]},
					"InteractToServe":{"interactions":[{"type":3,"ownerAnimation":{"name":"steak"},"hideOwnerWhenServe":false,
						"ownerPlayAnimationWhenServe":{"name":"empty"},"serveItemName":"steak"}]}},
				"Trash":{"RestaurantItem":{"createdWhenLoadScene":true},
					"AnimationMeaning":{"meanings":[{"animation":"cook","type":1}]},"StateFlow":{"flows":[{"fromAnimation":"cook","toAnimation":"idle"}]}},
				"Grill":{"parts":2,"CreationConditions":{},
					"CreationSpineState":{"creationStates":[{"animationName":"cook","isLoop":false}]},
					"ShowFoodTimer":{"configs":[{"animName":"cook","type":0,"offWhenCompleted":true},{"animName":"ready","type":1,"offWhenCompleted":true}]},
					"AnimationMeaning":{"meanings":[{"animation":"burnt","type":0}]},
					"StateFlow":{"flows":[{"fromAnimation":"cook","toAnimation":"ready"},{"fromAnimation":"ready","toAnimation":"burnt","isLoop":false}]},
					"InteractToChangeState":{"interactions":[
						{"type":3,"thisItemState":{"name":"ready"},"targetItemName":"Plate","targetAnim_From":"empty","targetAniName_To":"steak","hideWhenChangeState":true},
						{"type":2,"thisItemState":{"name":"burnt"},"targetItemName":"Trash","targetAniName_To":"cook","hideWhenChangeState":true}]}}})",
				R"([{"id":1,"configName":"Tray","level":1,"foodPrice":10},{"id":2,"configName":"Grill","level":1,"cookTime":5,"burnTime":8,"capacity":2}])",
				{"plate", "meat"});
			Gameplay::RestaurantUpgradeManager::Instance()->UpdateCoinOfServeItemList();
			kitchen->OnStartGameplay();
		}

		void Press(const std::string& item, int part = 0) {
			Get(item, part)->go_s->GetChildren().back()->Get<QuillBarrow::PointerDownHandler>()->OnPointerDown({});
		}
		void Run(double seconds) {
			for (int frame = 0; frame < int(seconds * 60 + 0.5); frame++) {
				Clock::Advance(1 / 60.0);
				Loop::Step(1 / 60.0);
			}
		}
		std::string State(const std::string& item, int part = 0) {
			return Get(item, part)->IsActive() ? Get(item, part)->GetAnimationName() : "-";
		}
		// Somebody stands at the counter and wants a steak.
		void Order() {
			QuillBarrow::RectTransformData place{.size = {340, 520}, .scale = {1, 1, 1}, .anchorMax = {0.5f, 0.5f}, .anchorMin = {0.5f, 0.5f}, .pivot = {0.5f, 0}};
			Write("Customers.json", ToJson(CustomerItemDataInRest{.customerItemDataList_s = {{"mina", place}}, .validPositionCount = 1, .useNewPos = 1}));
			CustomersManager* customers = CustomersManager::Instance();
			ASSERT_TRUE(customers->LoadCustomers(REST));
			customers->SetupCustomers(REST, Node::Create("Customers", kitchen->node));
			Gameplay::GameplayDataRow row{.isFinish = 1, .winScore = 1000, .timeCusWait = 60, .timeBar = 100, .timeInit = 1};
			Gameplay::GameplayDataManager::Instance()->SetCurrentRows(row, {});
			Gameplay::TutorialManager::OverrideOrders = {{"steak"}};
			Gameplay::OrderFoodPanel::OnSetupLevel();
			customers->OnSetupLevel();
			customers->FireAll(false, false);
		}
	};
}

TEST_F(Dish, GoesFromTheTrayToTheCustomer) {
	Press("Tray");
	EXPECT_EQ(State("Grill"), "cook");
	Run(2.5);
	Press("Tray");
	Press("Tray"); // there is no third place
	EXPECT_EQ(State("Grill", 1), "cook");
	Press("Grill");
	EXPECT_EQ(State("Grill"), "cook") << "it isn't ready yet";

	float fill = GetFill("Grill", 0);
	EXPECT_NEAR(fill, 0.5, 0.02);
	GameplayManager::PauseAllMotions(false, true);
	Run(20);
	EXPECT_EQ(GetFill("Grill", 0), fill);
	GameplayManager::PauseAllMotions(false, false);

	Run(2.6);
	EXPECT_EQ(State("Grill"), "ready");
	EXPECT_EQ(State("Grill", 1), "cook");
	Press("Grill");
	EXPECT_EQ(State("Grill"), "-");
	EXPECT_EQ(State("Plate"), "steak");
	Press("Plate");
	EXPECT_EQ(State("Plate"), "steak") << "nobody has ordered it";

	Run(2.6);
	Press("Grill", 1);
	EXPECT_EQ(State("Grill", 1), "ready") << "there is no other plate";
	Order();
	Run(5);
	Press("Plate");
	EXPECT_EQ(State("Plate"), "empty");
	EXPECT_EQ(GameplayManager::ServedFoodNumber, 1);
	EXPECT_EQ(GameplayManager::CoinByFood, 10);

	Run(4);
	EXPECT_EQ(State("Grill", 1), "burnt");
	EXPECT_EQ(GameplayManager::BurntCount, 1);
	Press("Grill", 1);
	EXPECT_EQ(State("Grill", 1), "burnt");
	Run(1); // slow fingers can throw it away, too
	Press("Grill", 1);
	EXPECT_EQ(State("Grill", 1), "-");
	EXPECT_EQ(GameplayManager::TrashedCount, 1);
	EXPECT_EQ(State("Trash"), "cook");
	Press("Tray");
	EXPECT_EQ(State("Grill"), "cook") << "the grill is free again";
}

// Who touches it again to see whether it moves doesn't want to lose the level.
TEST_F(Dish, IsNotThrownAwaySlowlyWhereThatIsForbidden) {
	Press("Tray");
	Run(14);
	ASSERT_EQ(State("Grill"), "burnt");
	Gameplay::GameplayDataManager::Instance()->SetCurrentRows(Gameplay::GameplayDataRow{.isFinish = 7}, {});
	GameplayManager::Instance()->ResetStatusVariables(true);
	GameplayManager::LevelStarted = true;
	ASSERT_TRUE(GameplayManager::Instance()->IsMode(MODE_GAMEPLAY::NO_TRASH));
	Press("Grill");
	Run(0.7);
	Press("Grill");
	EXPECT_EQ(State("Grill"), "burnt");
	Press("Grill");
	EXPECT_EQ(State("Grill"), "-") << "that was on purpose";
}
