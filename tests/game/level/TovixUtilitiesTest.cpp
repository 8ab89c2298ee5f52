#include "tests/game/level/LevelContent.h"

#include "engine/device/Device.h"
#include "game/data/UpgradeCfg.h"
#include "game/kitchen/SpineTimescaleByItem.h"
#include "game/level/TovixUtilities.h"

using namespace Gameplay;

class LevelUtilities : public LevelContent {};

TEST_F(LevelUtilities, KnowWhereContentLies) {
	const std::string downloaded = folder / "data/RuntimeData/Downloaded";
	EXPECT_EQ(TovixUtilities::GetRestaurantFolderPath(12, true, true), "RuntimeData/Downloaded/Restaurant/Restaurant_12/");
	EXPECT_EQ(TovixUtilities::GetRestaurantFolderPath(3, false, false), downloaded + "/Restaurant/Restaurant_3");
	EXPECT_EQ(TovixUtilities::GetGeneralFolderPath(true), downloaded + "/General/");
	EXPECT_EQ(TovixUtilities::GetGeneralBundleFolderPathWS(true), "RuntimeData/Downloaded/General/Bundles/");
	EXPECT_EQ(TovixUtilities::CUSTOMER_BUNDLES_FOLDER_PATH_RESOURCES(), "RuntimeData/Downloaded/Customer/Bundles");
}

TEST_F(LevelUtilities, CompareStagesBeforeLevels) {
	Play(1, 3, 2);
	struct Case {
		int level, stage;
		bool isLower, isBigger;
	};
	for (const Case& one : {Case{9, 1, true, false}, {2, 2, true, false}, {3, 2, true, true}, {4, 2, false, true}, {1, 3, false, true}}) {
		SCOPED_TRACE(Format("level {0}, stage {1}", one.level, one.stage));
		EXPECT_EQ(TovixUtilities::IsLowerOrEqualsCurrentLevel(one.level, one.stage), one.isLower);
		EXPECT_EQ(TovixUtilities::IsBiggerOrEqualsCurrentLevel(one.level, one.stage), one.isBigger);
		EXPECT_EQ(TovixUtilities::IsCurrentEqualsLevel(one.level, one.stage), one.isLower && one.isBigger);
	}
}

TEST_F(LevelUtilities, ReadWhatAKitchenIsDrawnFrom) {
	auto read = [] { return TovixUtilities::LoadVersionFileWithValidate(1, true, false); };
	EXPECT_THROW(read(), Error);
	Write(Restaurant("Restaurant"), R"({"items": [{"uniqueItemName": "Grill"}, {"uniqueItemName": "Wall", "isImage": true}]})");
	EXPECT_EQ(read()->items.size(), 2u);
	Write(Restaurant("Restaurant"), R"({"items": [{"uniqueItemName": "Grill"}, {"isImage": true}]})");
	EXPECT_FALSE(read());
	Write(Restaurant("Restaurant"), R"({"items": []})");
	EXPECT_THROW(read(), Error);
}

TEST_F(LevelUtilities, FindSpeedsAndUpgrades) {
	const std::vector<SpineTimescaleByItem> speeds = {{"Grill", "", {{4, {{"cook", 2.5f}}}}}};
	Play(1, 4, 1);
	EXPECT_EQ(TovixUtilities::GetTimescale(&speeds, "Grill", "cook", true), 2.5f);
	EXPECT_EQ(TovixUtilities::GetTimescale(&speeds, "Grill", "burnt", true), 0);
	EXPECT_EQ(TovixUtilities::GetTimescale(&speeds, "Plate", "cook", false), 1);
	EXPECT_EQ(TovixUtilities::GetTimescale(nullptr, "Grill", "cook", true), 0);

	const std::vector<UpgradeData> rows = {{.configName = "Grill", .level = 1}, {.configName = "Grill", .level = 2, .cookTime = 3}};
	EXPECT_EQ(TovixUtilities::GetUpgradeData(rows, "Grill", 1), &rows[1]);
	EXPECT_EQ(TovixUtilities::GetUpgradeData(rows, "Grill", 2), nullptr);
}

TEST_F(LevelUtilities, RestorePreferencesFromTheClipboard) {
	Device::SetClipboard(R"([{"Type": 1, "Key": "a", "Value": "x"}, {"Type": 2, "Key": "b", "Value": 7}, {"Type": 3, "Key": "c", "Value": "0.5"}])");
	TovixUtilities::RestorePref();
	EXPECT_EQ(Preferences::GetString("a"), "x");
	EXPECT_EQ(Preferences::GetInt("b"), 7);
	EXPECT_EQ(Preferences::GetFloat("c"), 0.5f);
}
