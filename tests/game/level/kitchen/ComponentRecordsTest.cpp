#include "engine/storage/Json.h"
#include "game/level/LoadRestaurantManager.h"
#include "game/level/kitchen/RestaurantItemComponentsContainer.h"

#include <gtest/gtest.h>

using Gameplay::RestaurantItemComponentsContainer;

// What the files of a kitchen leave out, and what they say in odd ways.

TEST(ComponentRecords, ContainerTakesWhatItKnows) {
	RestaurantItemComponentsContainer item(ComponentData{
		{"StateFlow", "Gameplay.Juggling", "Gameplay.DrinkFall", "StateFlow", "Gameplay.SoundMaster"},
		{R"({"flows":[{"FROMANIMATION":"cook","toAnimation":"ready","later":1}]})", "{}", R"({"flows":[{"targetName":"Cup"}]})",
			R"({"flows":[]})", "{}"}});

	EXPECT_EQ(item.componentOrderList.size(), 5u);
	ASSERT_TRUE(item.stateFlowData);
	ASSERT_EQ(item.stateFlowData->flows.size(), 1u) << "the first record of a tag is the one";
	EXPECT_EQ(item.stateFlowData->flows[0].fromAnimation, "cook");
	EXPECT_TRUE(item.stateFlowData->flows[0].isLoop);
	ASSERT_TRUE(item.drinkFallData);
	EXPECT_EQ(item.drinkFallData->flows[0].targetName, "Cup");
	EXPECT_FALSE(item.changeStateToChangeStateData);
	EXPECT_FALSE(item.restaurantItemData);
	EXPECT_FALSE(item.soundMaster->soundName) << "no sound of its own is not the same as silence";
}

TEST(ComponentRecords, BrokenRecordNamesItsFile) {
	LoadRestaurantManager::ItemsFilepath = "Restaurant_1/Items";
	try {
		RestaurantItemComponentsContainer item(ComponentData{{"Couple"}, {R"({"info":)"}});
		FAIL() << "read half a record";
	} catch (const Error& error) {
		EXPECT_NE(std::string(error.what()).find("path: Restaurant_1/Items"), std::string::npos) << error.what();
	}
}

TEST(ComponentRecords, EachTagNeedsARecord) {
	EXPECT_TRUE(ComponentData::Validate({{"Couple"}, {"{}"}}));
	EXPECT_TRUE(ComponentData::Validate({}));
	EXPECT_FALSE(ComponentData::Validate({{"Couple", "Split"}, {"{}"}}));
	EXPECT_FALSE(ComponentData::Validate({{""}, {"{}"}}));
	EXPECT_FALSE(ComponentData::Validate({{"Couple"}, {""}}));
}

// A rule without a key means any, and each kind of rule has the touch that suits it.
TEST(ComponentRecords, WhatIsLeftOutMeansAny) {
	auto change = *Json::Read<InteractToChangeStateData>(R"({"interactions":[{}]})");
	EXPECT_EQ(change.interactions[0].type, USER_INTERACTION_TYPE::POINTER_DOWN);
	EXPECT_EQ(change.interactions[0].whenFoodTimerInState, FOOD_TIMER_TYPE::FOOD_TIMER_TYPE_COUNT);
	EXPECT_EQ(change.interactions[0].thisItemAnimationPausing, -1);
	auto serve = *Json::Read<InteractToServeData>(R"({"interactions":[{}, {"type":3,"hideOwnerWhenServe":false}]})");
	EXPECT_EQ(serve.interactions[0].type, USER_INTERACTION_TYPE::CLICK);
	EXPECT_TRUE(serve.interactions[0].hideOwnerWhenServe);
	EXPECT_EQ(serve.interactions[1].type, USER_INTERACTION_TYPE::POINTER_DOWN);
	auto item = *Json::Read<RestaurantItemData>(R"({"rectTransformDatas":[{"size":{"x":4}},null]})");
	EXPECT_TRUE(item.createdWhenLoadScene && item.clickEffect);
	EXPECT_EQ(item.GetTotalPositions(), 2);
	EXPECT_FALSE(item.rectTransformDatas[1]);
}

TEST(ComponentRecords, ChainsLeadToParts) {
	EXPECT_EQ(ItemChains{}.TargetIndex(2), -1);
	EXPECT_EQ((ItemChains{true}).TargetIndex(2), 2);
	EXPECT_EQ((ItemChains{true, false, {2, 0, 1}}).TargetIndex(0), 2);
	EXPECT_THROW((ItemChains{true, false, {2}}).TargetIndex(1), Error);
}

TEST(ComponentRecords, ListsOfPartsMayBeShort) {
	auto data = *Json::Read<InteractToCreateOtherItemData>(R"({"partListByUpgrades":[{"partListBySiblingIndexs":[{"items":[3,1]}]}]})");
	ASSERT_TRUE(data.GetRunPart(0, 0));
	EXPECT_EQ(data.GetRunPart(0, 0)->items, (std::vector{3, 1}));
	EXPECT_FALSE(data.GetRunPart(0, 1));
	EXPECT_FALSE(data.GetRunPart(1, 0));
	EXPECT_FALSE(data.GetRunPart(-1, 0));
}

TEST(ComponentRecords, ScreensOfExactlyThatShapeKeepThePlaces) {
	auto data = *Json::Read<SpecificScreenConfigData>(R"({"infos":[{"radio":1.5,"removeIt":true},{"radio":1.5,"validIfBigger":true},{"radio":2}]})");
	EXPECT_EQ(data.Find(1.4f), &data.infos[0]);
	EXPECT_EQ(data.Find(1.6f), &data.infos[1]);
	EXPECT_EQ(data.Find(1.5f), &data.infos[2]);
	data.infos.pop_back();
	EXPECT_EQ(data.Find(1.5f), nullptr);
}

TEST(ComponentRecords, UpgradesMayLeavePiecesWhereTheyAre) {
	auto data = *Json::Read<Gameplay::UpgradePositionsData>(R"({"datas":[[[null,{"size":{"x":7}}]]]})");
	EXPECT_EQ(data.Find(0, 0, 1), nullptr) << "not upgraded yet";
	EXPECT_EQ(data.Find(1, 0, 0), nullptr);
	ASSERT_TRUE(data.Find(1, 0, 1));
	EXPECT_EQ(data.Find(1, 0, 1)->size.x, 7);
	EXPECT_EQ(data.Find(2, 0, 1), nullptr);
}

TEST(ComponentRecords, SmokeNeedsAnAnimationForEachPhase) {
	SmokeItemData smoke{"Grill", {{"puff", FOOD_TIMER_TYPE::COOKING}}};
	EXPECT_EQ(smoke.GetAnim(FOOD_TIMER_TYPE::COOKING), "puff");
	try {
		smoke.GetAnim(FOOD_TIMER_TYPE::FOOD_TIMER_TYPE_COUNT);
		FAIL();
	} catch (const Error& error) {
		EXPECT_STREQ(error.what(), "[SmokeItemData-GetAnim] Can not found anim of type: FOOD_TIMER_TYPE_COUNT, smoke item: Grill");
	}
}
