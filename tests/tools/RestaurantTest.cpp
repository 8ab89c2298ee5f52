#include "tools/restaurant/Restaurant.h"

#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "game/kitchen/components/InteractToChangeStateData.h"
#include "tests/support/TestFolder.h"

#include <gtest/gtest.h>

namespace {
	// A restaurant with a picture of a grill in two looks, and one of a plate.
	class RestaurantToolTest : public testing::Test {
	protected:
		RestaurantToolTest() {
			Files::Write(folder / "atlas7.json", R"({"sprites": {"Plate": {"size": [200, 100]}}})");
			Files::Write(folder / "upgrade7.json", R"({"sprites": {"Grill#1": {"size": [220, 180]}, "Grill#2": {"size": [220, 180]}}})");
		}

		void Pack(const std::string& text) {
			Files::Write(folder / "kitchen.txt", text);
			Restaurant restaurant(7, folder);
			restaurant.Read(folder / "kitchen.txt");
			restaurant.Write(folder / "out");
		}
		std::string GetError(const std::string& text) {
			try {
				Pack(text);
			} catch (const Error& error) {
				return std::string(error.what()).substr(std::string(folder).size() + 1);
			}
			return "";
		}
		template <class Record>
		Record Read(const std::string& name) {
			return Json::Read<Record>(Files::ReadText(folder / ("out/Restaurant/Restaurant_7/" + name + ".json"))).value();
		}

		TestFolder folder;
	};
}

TEST_F(RestaurantToolTest, WritesWhatTheKitchenReads) {
	Pack("layer \"Interaction Items\"\n"
		 "item Grill at=[10,20 30,40]\n"
		 "item Egg skeleton=Eggs/Egg at=0,0 touch=0,0,100,100 gauge=8,16 times=Grill # on the grill\n"
		 "\tpress when=[raw soft] change=Plate from=empty to=egg then=gone\n"
		 "\tstate raw cooks next=soft\n"
		 "\tstate soft burns\n");

	auto resources = Read<ResourceFilesDataList>("Restaurant").items;
	ASSERT_EQ(resources.size(), 2u);
	EXPECT_EQ(resources[0].atlasName, "upgrade7");
	EXPECT_EQ(resources[0].upgradesNumber, 2);
	EXPECT_TRUE(resources[1].IsSpine());

	auto egg = Json::Read<ComponentData>(Read<ItemsFile>("Items").items[1].data).value();
	EXPECT_EQ(egg.types, (std::vector<std::string>{"RestaurantItem", "ShowFoodTimer", "StateFlow", "InteractToChangeState"}));
	auto rules = Json::Read<InteractToChangeStateData>(egg.datas[3])->interactions;
	ASSERT_EQ(rules.size(), 2u); // one for each state
	EXPECT_EQ(rules[1].thisItemState.name, "soft");
	EXPECT_EQ(rules[1].targetItemName, "Plate");
	EXPECT_EQ(rules[1].ownerPlayAnimationAfter.name, "gone");

	auto gauge = Read<TimerPackDataList>("Timer").list.at(0);
	EXPECT_EQ(gauge.rects.at(0).localPosition.y, -16); // the game takes it away from the part's place
}

// The game would download it again and again.
TEST_F(RestaurantToolTest, OffersNothingThatTheGameTakesForIncomplete) {
	Files::Write(folder / "kitchen.txt", "item Plate at=1,2\n");
	Restaurant restaurant(7, folder);
	restaurant.Read(folder / "kitchen.txt");
	EXPECT_THROW(restaurant.WriteForDownload(folder / "out"), Error);
	EXPECT_FALSE(Files::FolderExists(folder / "out"));
}

TEST_F(RestaurantToolTest, TellsWhereAMistakeIs) {
	const std::pair<const char*, const char*> cases[] = {
		{"item Grill at=1,2 colour=red", "kitchen.txt:1: item knows nothing of colour"},
		{"# first\nitem Grill", "kitchen.txt:2: it stands nowhere: at= is missing"},
		{"item Grill at=1,2,3", "kitchen.txt:1: at needs 2 numbers, not \"1,2,3\""},
		{"item Grill at=1,x", "kitchen.txt:1: \"x\" is no number"},
		{"item Oven at=1,2", "kitchen.txt:1: there is no picture Oven"},
		{"item Grill at=[1,2", "kitchen.txt:1: the list at has no end"},
		{"item Grill at=1,2\n\tpress create=Egg", "kitchen.txt:2: its item can't be touched: touch= is missing"},
		{"item Grill at=1,2 touch=0,0,9,9\n\tpress from=raw", "kitchen.txt:2: a touch must serve, create, change, throw or hide something"},
		{"\titem Grill at=1,2", "kitchen.txt:1: nothing stands above this line"},
		{"cook eggs", "kitchen.txt:1: a restaurant has no \"cook\""},
		{"upgrade Grill from=2 cook=5\ndish Plate made=[Grill]\norder Plate\nlevel 1\n\tstage coins=9 guests=[Plate*3]",
			"kitchen.txt:5: Plate can't be made yet: Grill arrives in level 2"},
	};
	for (const auto& [text, error] : cases) {
		EXPECT_EQ(GetError(text), error) << text;
	}
}
