#include "tests/game/level/LevelContent.h"

#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"
#include "game/level/APIManager.h"

using namespace Gameplay;

class LevelConfigs : public LevelContent {};

TEST_F(LevelConfigs, KnowWhatEachGoalAsksFor) {
	struct Case {
		int code;
		std::vector<MODE_GAMEPLAY> modes;
	};
	const Case cases[] = {{0, {}}, {-1, {}}, {67, {}}, {9, {MODE_GAMEPLAY::RUSH_HOUR}},
		{66, {MODE_GAMEPLAY::SERVED_CUSTOMERS, MODE_GAMEPLAY::CUSTOMER_NO_LEAVES, MODE_GAMEPLAY::NO_BURNT, MODE_GAMEPLAY::NO_TRASH}}};
	for (const Case& one : cases) {
		for (int mode = 0; mode <= int(MODE_GAMEPLAY::MODE_GAMEPLAY_COUNT); mode++) {
			bool expected = std::find(one.modes.begin(), one.modes.end(), MODE_GAMEPLAY(mode)) != one.modes.end();
			EXPECT_EQ(configs->IsGamePlayMode(MODE_GAMEPLAY(mode), one.code), expected) << one.code << " " << mode;
		}
	}
	configs->SetMain(*Json::Read<Configs>(R"({"_ModeGameplayArrays": [{"modes": [8]}]})"));
	EXPECT_TRUE(configs->IsGamePlayMode(MODE_GAMEPLAY::LIKE, 1));
	EXPECT_FALSE(configs->IsGamePlayMode(MODE_GAMEPLAY::COIN, 2));
}

TEST_F(LevelConfigs, PayForQuickServesAndAskForGems) {
	configs->SetMain(*Json::Read<Configs>(R"({"_RewardCombos": [10, 25, 50]})"));
	const int rewards[] = {0, 0, 10, 25, 50, 50};
	for (int count = 0; count < 6; count++) {
		EXPECT_EQ(configs->GetRewardCombo(count), rewards[count]) << count;
	}
	EXPECT_EQ(configs->GetComboAddingCoin(3), 15);
	EXPECT_EQ(configs->GetComboAddingCoin(5), 0);

	auto* tables = Node::Create("GameConfigManager")->Add<GameConfigManager>();
	tables->tableGlobal = std::make_shared<TableGlobal>();
	tables->tableGlobal->gemsToContinueWhenNMT = {5, 10, 20};
	EXPECT_EQ(configs->GemsToContinueWhenNMT(0), 5);
	EXPECT_EQ(configs->GemsToContinueWhenNMT(2), 20);
	EXPECT_EQ(configs->GemsToContinueWhenNMT(7), 20);
	tables->tableGlobal->gemsToContinueWhenNSC = {};
	EXPECT_THROW(configs->GemsToContinue(0), Error);
}

TEST_F(LevelConfigs, HaveValuesForSingleRestaurantsAndCustomers) {
	configs->SetMain(*Json::Read<Configs>(R"({
		"_DefaultBubbleWorldPositionY": 100, "_OrderFoodPanelWorldPositionY": [{"value_1": 2, "value_2": 150}],
		"_DefaultCustomerAnimationState": {"walk": "walk"},
		"_OverrideCustomerAnimationState": [{"cusName": "Anna", "state": {"walk": "limp"}}, {"cusName": "Ben"}],
		"_OrderFoodPanelOffset_X": 5, "_OverrideOrderFoodPanelOffset_X": [{"s": "Anna", "f": 7}],
		"_DefaultSpecificScreenScaleData": [{"smallerThanRadio": 99}], "_OverrideSpecificScreenScaleDatas": [{"restaurant": 2, "data": []}],
		"_FoodTimerType": [{"background": {"code": "102030"}}, {}, {"background": {"code": "102030"}, "fill": {"code": "#FF0000"}}]})"));
	EXPECT_EQ(configs->GetOrderFoodPanelWorldPositionY(), 100);
	EXPECT_NE(configs->GetSpecificScreenScaleDataFromWholeConfig(), nullptr);
	Play(2, 1, 1);
	EXPECT_EQ(configs->GetOrderFoodPanelWorldPositionY(), 150);
	EXPECT_EQ(configs->GetSpecificScreenScaleDataFromWholeConfig(), nullptr);

	EXPECT_EQ(configs->GetCustomerAnimationState("Anna").walk, "limp");
	EXPECT_EQ(configs->GetCustomerAnimationState("Ben").walk, "walk");
	bool isNew = false;
	EXPECT_EQ(configs->GetOrderFoodPanelOffset_X("Anna", isNew), 7);
	EXPECT_EQ(configs->GetOrderFoodPanelOffset_X("Ben", isNew), 5);
	EXPECT_TRUE(isNew);

	EXPECT_EQ(configs->GetFoodTimerColor(FOOD_TIMER_TYPE::COOKING, true), (Color32{0x10, 0x20, 0x30, 255}));
	EXPECT_EQ(configs->GetFoodTimerColor(FOOD_TIMER_TYPE::BOOST_TIME, false), (Color32{255, 0, 0, 0}));
	EXPECT_THROW(configs->GetFoodTimerColor(FOOD_TIMER_TYPE::HIDING, true), Error);
}

TEST_F(LevelConfigs, OfRestaurantsAreReadOnceAndNameTheirFile) {
	EXPECT_EQ(configs->GetRestConfig().menuDataStructure.items.size(), 2u);
	Write(Restaurant("GameplayConfigs"), R"({"hasMenu": true, "nameConventions": [{"itemName": "Grill", "upgradeName": "grill_new"}],
		"tutorialLevels": [{"value_1": 3, "value_2": 1}]})");
	EXPECT_FALSE(configs->GetRestConfig(1).hasMenu);
	configs->Reset(1);
	EXPECT_TRUE(configs->GetRestConfig(1).hasMenu);
	EXPECT_EQ(configs->GetItemNameFromUpgradeName("grill_new"), "Grill");
	EXPECT_EQ(configs->GetUpgradeNameFromItemName("Grill"), "grill_new");
	EXPECT_EQ(configs->GetUpgradeNameFromItemName("Plate"), "Plate");
	EXPECT_FALSE(configs->CurrentHasTutorial());
	Play(1, 3, 1);
	EXPECT_TRUE(configs->CurrentHasTutorial());

	configs->Reset(-1);
	Write(Restaurant("GameplayConfigs"), R"({"hasMenu": [)");
	for (auto [restaurant, message] : {std::pair(1, "Deseri fail: "), std::pair(2, "File not found (res): ")}) {
		try {
			configs->GetRestConfig(restaurant);
			ADD_FAILURE() << restaurant;
		} catch (const Error& error) {
			EXPECT_NE(std::string(error.what()).find(message), std::string::npos) << error.what();
			EXPECT_NE(std::string(error.what()).find(Format("Restaurant_{0}/GameplayConfigs", restaurant)), std::string::npos) << error.what();
		}
	}
}

TEST_F(LevelConfigs, SpareOldPlayersTheTutorialsOfNewItems) {
	configs->SetMain(*Json::Read<Configs>(R"({"preventTuts": [
		{"rest": 1, "levelNeedToWin": 5, "levelToPrevent": 3}, {"rest": 1, "levelNeedToWin": 9, "levelToPrevent": 4}, {"rest": 2, "levelNeedToWin": 5, "levelToPrevent": 6}]})"));
	auto isFinished = [](int level) { return APIManager::IsFinishedTutorial(TutorialEvent::None, 1, level, 1); };
	manager->SetLevelStage(1, 5, 1);
	Play(1, 3, 1);
	configs->SetPreventTut();
	EXPECT_FALSE(isFinished(3)); // it is about to be shown
	Play(1, 3, 2);
	configs->SetPreventTut();
	EXPECT_TRUE(isFinished(3));
	EXPECT_FALSE(isFinished(4));
	EXPECT_FALSE(isFinished(6));
}
