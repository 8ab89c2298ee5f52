#include "engine/scene/Template.h"
#include "game/data/GameRewards.h"
#include "game/data/GameUtils.Restaurants.h"
#include "game/data/TableBundleUI.h"
#include "game/level/GameplayManager.h"
#include "game/level/kitchen/GameplayHierachyManager.h"
#include "game/map/TableMap.h"
#include "tests/game/data/GameContent.h"

using Support = AssetBundleSupport;

class AssetBundleSupportTest : public GameContent {};

TEST_F(AssetBundleSupportTest, ListsWhatHasNoLineOfItsOwn) {
	WriteBundle("content/assets/ui.bundle", {"UIShop", "UIHeart", "UICanvas", "Row"});
	WriteBundle("content/assets/maps.bundle", {"PrefabMap2", "PrefabMap1"});
	manager->GetDataRes(1)->SetUnlockState(1);
	ReadCatalogue(R"({
		"ui_bundle": [
			{"key_bundle": "UICan*", "local_path": "ui.bundle", "type": 1},
			{"key_bundle": "UI*", "local_path": "ui.bundle"},
			{"key_bundle": "UIShop", "bundle_name": "Shop", "key_code": "S1"}],
		"map_bg": [{"key_bundle": "PrefabMap*", "local_path": "maps.bundle"}]})");

	EXPECT_EQ(Support::ListUIModel.size(), 3u);
	EXPECT_EQ(Support::GetAssetModelUI("UIShop")->key_code, "S1");
	EXPECT_EQ(Support::GetAssetModelUI("UIHeart")->bundle_name, "UIHeart");
	EXPECT_EQ(Support::GetAssetModelUI("Row"), nullptr);
	ASSERT_EQ(Support::uiCommon.size(), 1u);
	EXPECT_EQ(Support::uiCommon[0].key_bundle, "UICanvas");
	EXPECT_EQ(Support::GetPrefabMapByRestId(2), "PrefabMap2");
	EXPECT_EQ(Support::GetPrefabMapByRestId(5), "");
	EXPECT_EQ(Support::mapCommon->key_bundle, "PrefabMap1") << "the map opens there";
	EXPECT_TRUE(Support::ListAtlasModel.empty() && Support::ListAudioModel.empty());

	ReadCatalogue("{}");
	EXPECT_TRUE(Support::ListUIModel.empty());
	EXPECT_FALSE(Support::mapCommon);
}

TEST_F(AssetBundleSupportTest, TakesTheDownloadedCopyOnlyWhenItCounts) {
	Write("data/new/ui", "{}");
	Write("content/assets/Android/old/ui", "{}");
	Write("content/assets/plain", "{}");
	std::string package = "jar:file://" + Files::Content() + "!/assets/";
	struct Case {
		int version;
		bool isNewEnough, isAny;
	};
	for (Case one : {Case{0, false, false}, {5, false, true}, {2080499999, false, true}, {2080500000, true, true}}) {
		SCOPED_TRACE(one.version);
		SetDownloaded("BundleUI", one.version);
		AssetModel line{.local_path = "old/ui", .download_path = "new/ui"};
		std::string downloaded = Files::Data() + "/new/ui";
		EXPECT_EQ(Support::GetReadPathRequireVersion(line, "BundleUI"), one.isNewEnough ? downloaded : package + "Android/old/ui");
		EXPECT_EQ(Support::GetReadPathIgnoreVersion(line, "BundleUI"), one.isAny ? downloaded : package + "Android/old/ui");
	}
	for (const char* path : {"new/gone", "../data/new/ui", "/etc/hostname", ""}) {
		EXPECT_EQ(Support::GetReadPathIgnoreVersion({.local_path = "plain", .download_path = path}, "BundleUI"), package + "plain") << path;
	}
}

TEST_F(AssetBundleSupportTest, DropsOldContentOnceItIsReplacedAndNobodyPlays) {
	Gameplay::GameplayManager::CurrentRestaurant = 2;
	AssetBundleGamePlay::ListBundleGamePlay = {{"BundleRes2", {.version = 2080500003}}};
	auto isDropped = [] {
		Support::SetNeedReloadAllData();
		Support::ReloadAllDataAfterDownloadInBG();
		return !Support::needReloadAllData;
	};
	EXPECT_FALSE(isDropped()) << "the update isn't installed";
	SetDownloaded("BundleRes2", 2080500003);
	EXPECT_TRUE(isDropped());
	Node* level = Template::Read("Level +GameplayHierachyManager restGo=@rest\n\trest\n", "test");
	level->Clone();
	EXPECT_FALSE(isDropped()) << "a kitchen is being built, under whatever scene";
	GameplayHierachyManager::Instance()->SetIsActive(false);
	EXPECT_TRUE(isDropped());
	Template::Discard(level);
	manager->GetDataRes(2)->SetInt("ck_key", 1);
	EXPECT_FALSE(isDropped()) << "the map has counted by the old content";
	Gameplay::GameplayManager::CurrentRestaurant = 1;
	EXPECT_FALSE(isDropped()) << "the table doesn't know it";
	Support::needReloadAllData = false;
}

// The game's own catalogue, not a test's.
TEST_F(AssetBundleSupportTest, TheGameHasWhatScreensAskFor) {
	Files::SetContent("");
	auto map = TableMap::LoadLocalCfg();
	ASSERT_TRUE(map && TableBundleUI::LoadLocalCfg());
	for (int id : APIItemMapSupport::ListIdMap) {
		bool isLoaded = false;
		loader->LoadAudioBundleGamePlay(id, [&isLoaded] { isLoaded = true; });
		Step(3);
		EXPECT_TRUE(isLoaded) << "restaurant " << id << " has no sounds, so none of its levels would start";
	}
	Atlas* common = nullptr;
	loader->LoadAtlasBundle("commonAtlas", "BundleUI", [&common](Atlas* atlas) { common = atlas; });
	ASSERT_TRUE(common);
	for (int id : APIItemMapSupport::ListIdMap) {
		EXPECT_TRUE(common->Find("coin" + std::to_string(id))) << id;
	}
	for (int type = 0; type < 40; type++) {
		GameRewardItem item{.type = REWARD_TYPE(type), .resId = 1};
		for (const std::string& name : {GameUtils::GetGameRewardItemSpriteName(item), GameUtils::GetGameRewardItemSpriteName2(item), GameUtils::GetSmallItemName(item)}) {
			EXPECT_TRUE(name.empty() || common->Find(name)) << name;
		}
	}
	EXPECT_EQ(log.Text(), "");
}
