#include "tests/game/level/LevelContent.h"

#include "engine/core/Node.h"
#include "engine/core/Scenes.h"
#include "engine/device/Device.h"
#include "engine/ui/Image.h"
#include "game/data/UpgradeCfg.h"
#include "game/level/TovixUtilities.h"
#include "game/level/kitchen/SpineTimescaleByItem.h"
#include "game/spare/TovixUtilities.Authoring.h"
#include "game/ui/input/PointerDownHandler.h"

using namespace Gameplay;

class LevelUtilities : public LevelContent {};

TEST_F(LevelUtilities, KnowWhereContentLies) {
	const std::string downloaded = folder / "data/RuntimeData/Downloaded";
	EXPECT_EQ(TovixUtilities::GetRestaurantFolderPath(12, true, true), "RuntimeData/Downloaded/Restaurant/Restaurant_12/");
	EXPECT_EQ(TovixUtilities::GetRestaurantFolderPath(3, false, false), downloaded + "/Restaurant/Restaurant_3");
	AssetBundleGamePlay::ListBundleGamePlay["BundleRes3"] = {.name_file = "Diner.zip", .save_path = "Elsewhere"};
	EXPECT_EQ(TovixUtilities::GetRestaurantFolderPath(3, true, false), folder / "data/Elsewhere/Diner/");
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

// Scenes in which restaurants are built: each object's width tells it from the others.
static Node* Place(const std::string& name, float width, Node* parent = nullptr) {
	Node* node = Node::Create(name, parent);
	node->SetSize({width, 1});
	return node;
}

static std::string Widths(const TovixUtilities::SparseRects& rects) {
	std::string text;
	for (const auto& rect : rects) {
		text += rect ? ToText(rect->size.x) + " " : "- ";
	}
	return text;
}

TEST_F(LevelUtilities, ReadPlacesOffScenes) {
	auto widths = [](const TovixUtilities::Rects& rects) { return Widths({rects.begin(), rects.end()}); };
	Node* plate = Place("Plate", 1);
	EXPECT_EQ(widths(TovixUtilities::GetRectTransformDatas(plate)), "1 ");
	EXPECT_FALSE(TovixUtilities::GetTouchAreas(plate));
	Node* first = Place("left", 2, plate);
	Place("Size", 9, plate);
	Place("right", 3, plate);
	Place("touch", 4, first)->Add<QuillBarrow::PointerDownHandler>();
	EXPECT_EQ(widths(TovixUtilities::GetRectTransformDatas(plate)), "2 3 ");
	EXPECT_EQ(widths(*TovixUtilities::GetTouchAreas(plate)), "4 ");
	EXPECT_EQ(widths(TovixUtilities::GetRectTransformDatas(first)), "2 ");

	// A picture in two parts, one of which an upgrade moves.
	Node* upgrade = Place("Plate#1", 5);
	Place("rim", 6, upgrade)->Add<Image>();
	Place("food@", 7, upgrade);
	Place("touch", 8, upgrade)->Add<QuillBarrow::PointerDownHandler>();
	Place("Plate#3", 9);
	EXPECT_EQ(Widths(TovixUtilities::GetRectsOfCollectionItem(upgrade).at(0)), "6 7 ");
	auto upgrades = TovixUtilities::GetRectsOfUpgradePositions(plate, true);
	ASSERT_EQ(upgrades.size(), 1u);
	EXPECT_EQ(Widths(upgrades[0].at(0)), "- 7 ");
	EXPECT_EQ(TovixUtilities::GetRectsOfUpgradePositions(plate, false)[0].size(), 3u);
	Scenes::Clear();
}

TEST_F(LevelUtilities, NumberVersions) {
	std::string today = TovixUtilities::CreateVersionText(0);
	today.pop_back();
	EXPECT_EQ(TovixUtilities::CreateVersionText("1/2/2020v41"), today + "42");
	EXPECT_EQ(TovixUtilities::CreateVersionText("7"), today + "8");
	EXPECT_EQ(TovixUtilities::CreateVersionText(""), today + "0");
	EXPECT_EQ(TovixUtilities::CreateVersionText("1/2/2020vx"), today + "0");
	EXPECT_EQ(TovixUtilities::ReadFileVersionRaw(R"({"a": 1, "fileVersion": "1/2/2020v4", "b": "c"})"), R"("fileVersion": "1/2/2020v4")");
	EXPECT_EQ(TovixUtilities::ReadFileVersionRaw("{}"), "");
	EXPECT_EQ(TovixUtilities::GetRestFromPackerScene(), -1);
	EXPECT_TRUE(TovixUtilities::GetRestaurantFolderPath_IO(2, true, true).ends_with("/Assets/Resources/RuntimeData/Downloaded/Restaurant/Restaurant_2/"));
	EXPECT_TRUE(TovixUtilities::GetRestaurantFolderPath_IO(2, false, false).ends_with("/RuntimeData/Downloaded/Restaurant/Restaurant_2"));
}
