/*
 * Checks how bought upgrades reach the prices of dishes and the looks of kitchen items. Levels are
 * saved first and take effect when RestaurantUpgradeManager recalculates or applies them, so the
 * tests compare the state before and after those calls.
 */
#include "game/level/hud/CachingFoodOrder.h"
#include "tests/game/level/kitchen/SmallKitchen.h"

using Gameplay::ConfigsManager;
using Gameplay::RestaurantUpgradeManager;

namespace {
	// A burger of bun and meat. The counter has two looks.
	class Upgrades : public SmallKitchen {
	protected:
		void SetUp() override {
			SmallKitchen::SetUp();
			Node::Create("CachingFoodOrder")->Add<CachingFoodOrder>();
			// The counter has no upgrade rows of its own. The name convention ties it to bun, so
			// bun's level decides which of its two pictures is shown.
			ConfigsManager::Instance()->SetRestConfig(REST, {
				.serveItemIngredients = {{"Burger", 2, {{"bun"}, {"meat"}}}, {"Cola", 0, {{"Cola"}}}},
				.nameConventions = {{"Counter", "bun"}},
			});
			Build(R"({"Counter":{"looks":2,"parts":2,"RestaurantItem":{"createdWhenLoadScene":true}}})",
				R"([{"id":1,"configName":"bun","level":1,"foodPrice":5},{"id":1,"configName":"bun","level":2,"foodPrice":9},
					{"id":2,"configName":"meat","level":1,"foodPrice":12},{"id":3,"configName":"Cola","level":1,"foodPrice":4}])",
				{"Counter#1", "Counter#2"});
			prices = RestaurantUpgradeManager::Instance();
			// Comes after Build, which writes the upgrade rows the prices are made from.
			prices->UpdateCoinOfServeItemList();
		}
		std::string Look(int part) { return Get("Counter", part)->go_s->Get<Image>()->GetSprite()->name; }

		RestaurantUpgradeManager* prices = nullptr;
	};
}

TEST_F(Upgrades, DishesPayWhatTheirIngredientsAreWorth) {
	// Bun at level 1 is worth 5 and meat 12, together 17. With bun at level 2 it becomes 9 + 12 =
	// 21.
	EXPECT_EQ(prices->CoinOfServeItem("Burger").coins, 17);
	EXPECT_EQ(prices->CoinOfServeItem("Burger").toppingsNumber, 2);
	EXPECT_EQ(prices->CoinOfServeItem("Cola").coins, 4);
	EXPECT_THROW(prices->CoinOfServeItem("Soup"), Error);

	// CoinOfServeItem gives access to the stored record, so the counts set here last: 2 + 1 = 3,
	// even after the prices are recalculated.
	prices->CoinOfServeItem("Burger").servedCount = 2;
	prices->CoinOfServeItem("Cola").servedCount++;
	Upgrade(1, 2);
	prices->UpdateCoinOfServeItemList();
	EXPECT_EQ(prices->CoinOfServeItem("Burger").coins, 21);
	EXPECT_EQ(prices->CountServedDishes(), 3);
	prices->OnSetupLevel();
	EXPECT_EQ(prices->CountServedDishes(), 0);

	ConfigsManager::Instance()->SetRestConfig(REST, {.serveItemIngredients = {{"Soup", 0, {{"water"}}}}});
	// No upgrade row has a price for water, so the dish can't be valued.
	EXPECT_THROW(prices->UpdateCoinOfServeItemList(), Error);
	EXPECT_EQ(log.Count("meat  =>  1"), 1u) << log.Text();
	prices->Dispose(-1);
	EXPECT_TRUE(prices->GetCurrentServedInfos().empty());
}

TEST_F(Upgrades, ALoadedKitchenTakesThemWithTheNextLevel) {
	EXPECT_EQ(Look(0), "Counter#1");
	Upgrade(1, 2); // delivered, but not yet unpacked
	EXPECT_EQ(Look(0), "Counter#1");
	// Applies the waiting upgrade to both parts and to the prices, with no separate call to
	// recalculate them.
	prices->CheckAndUpgrade(REST);
	EXPECT_EQ(Look(0), "Counter#2");
	EXPECT_EQ(Look(1), "Counter#2");
	EXPECT_EQ(prices->CoinOfServeItem("Burger").coins, 21);

	for (const char* name : {"bun", "bun", "meat"}) { // there is no meat in the kitchen
		prices->UpgradeItem(REST, name);
	}
	prices->CheckAndUpgrade(REST);
	EXPECT_EQ(Look(0), "Counter#2");

	// A kitchen that is built anew shows them anyway.
	Upgrade(1, 1);
	prices->UpgradeItem(REST, "bun");
	// Drops the waiting request. The saved level is 1 again, so if it were still applied, the look
	// would go back to Counter#1.
	prices->CheckAndUpgradeBeforeLoadingRest(REST);
	prices->CheckAndUpgrade(REST);
	EXPECT_EQ(Look(0), "Counter#2");
}
