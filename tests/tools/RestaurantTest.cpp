#include "tools/restaurant/Restaurant.h"

#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "game/kitchen/components/CreationSpineStateData.h"
#include "game/kitchen/components/InteractToChangeStateData.h"
#include "game/kitchen/components/SamePositionData.h"
#include "game/kitchen/components/StateFlowData.h"
#include "tests/support/TestFolder.h"

#include <gtest/gtest.h>

#include <algorithm>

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

		template <class Record>
		Record ReadRecord(const std::string& item, const std::string& tag) {
			for (const ItemComponent& written : Read<ItemsFile>("Items").items) {
				auto data = Json::Read<ComponentData>(written.data).value();
				auto found = std::ranges::find(data.types, tag);
				if (written.item == item && found != data.types.end()) {
					return Json::Read<Record>(data.datas[found - data.types.begin()]).value();
				}
			}
			ADD_FAILURE() << item << " has no " << tag;
			return {};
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

// Food that booster or tutorial keep from burning must go round in its state until it may.
TEST_F(RestaurantToolTest, WritesStatesThatGoOn) {
	Pack("item Egg skeleton=Eggs/Egg at=0,0 times=Grill\n\tstart raw\n\tstate raw cooks next=soft\n\tstate soft burns next=hard\n\tstate hard burnt next=cold\n\tstate cold loop\n");
	auto flows = ReadRecord<StateFlowData>("Egg", "StateFlow").flows;
	ASSERT_EQ(flows.size(), 3u);
	EXPECT_TRUE(flows[0].isLoop);
	EXPECT_FALSE(flows[1].isLoop);
	EXPECT_TRUE(flows[2].isLoop);
	EXPECT_NE(ReadRecord<CreationSpineStateData>("Egg", "CreationSpineState").upgradeIndexFromItemName, "") << "it would need a beginning for each of its upgrades";
}

TEST_F(RestaurantToolTest, GathersWhatBlocksAPlace) {
	Pack("item Tea skeleton=Cups/Tea at=[0,0 9,9]\n\tblocked by=Milk\n\tblocked place=2 by=Cocoa,2\n\tblocked place=2 by=Milk,3\n");
	auto infos = ReadRecord<SamePositionData>("Tea", "SamePosition").infos;
	ASSERT_EQ(infos.size(), 2u); // the game looks for the first one of each place
	EXPECT_EQ(infos[0].withs.at(0).index, 0);
	EXPECT_EQ(infos[1].index, 1);
	ASSERT_EQ(infos[1].withs.size(), 2u);
	EXPECT_EQ(infos[1].withs[0].itemName, "Cocoa");
	EXPECT_EQ(infos[1].withs[0].index, 1);
	EXPECT_EQ(infos[1].withs[1].index, 2);
}

TEST_F(RestaurantToolTest, LosesNoFileOfTheFolder) {
	for (const auto& [name, isTaken] : {std::pair("Items.json", true), std::pair("atlas7-bundle.json", true), std::pair("Tutorial.json", false)}) {
		Files::Write(folder / name, "{}");
		Restaurant restaurant(7, folder);
		restaurant.Read(folder / name);
		if (isTaken) {
			EXPECT_THROW(restaurant.Write(folder / "out"), Error) << name;
		} else {
			restaurant.Write(folder / "out");
			EXPECT_TRUE(Files::Exists(folder / "out/Restaurant/Restaurant_7/Tutorial.json"));
		}
	}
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
		{"item Grill at=1,2\nitem Grill at=3,4", "kitchen.txt:2: there is another item Grill"},
		{"item Grill at=1,2\n\tblocked by=Plate,x", "kitchen.txt:2: by= needs an item, or an item and the number of its place: Cocoa,2"},
		{"item Grill at=1,2 touch=0,0,9,9\n\tpress when=closed to=open\n\tpress when=open create=Dish then=closed",
			"kitchen.txt:3: the same touch would do this right after changing something"},
		{"item Grill at=1,2 touch=0,0,9,9\n\tpress change=Plate to=full hide\n\tpress serve=Dish hide",
			"kitchen.txt:2: the same touch would do this right after serving"},
		{"item Grill at=1,2 touch=0,0,9,9\n\tpress when=closed to=open\n\tpress when=full create=Dish then=closed\n\tdouble when=open serve=Dish hide", ""},
	};
	for (const auto& [text, error] : cases) {
		EXPECT_EQ(GetError(text), error) << text;
	}
}
