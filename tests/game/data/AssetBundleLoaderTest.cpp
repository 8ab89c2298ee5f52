#include "game/data/ResourceManager.h"
#include "game/level/GameplayManager.h"
#include "tests/game/data/GameContent.h"

using Support = AssetBundleSupport;

class AssetBundleLoaderTest : public GameContent {
protected:
	void SetUp() override {
		GameContent::SetUp();
		WriteBundle("content/assets/ui.bundle", {"UIShop", "UICanvas"});
		WriteBundle("content/assets/maps.bundle", {"PrefabMap1", "PrefabMap2", "PrefabMap5"});
		Write("content/assets/art.bundle", R"({"dir": "pictures"})");
		WritePicture("content/assets/pictures/icons/coin12.png");
		WritePicture("content/assets/pictures/icons/coin_default.png");
		Write("content/assets/sounds.bundle", R"({"content": ["sounds/LoaderDing"]})");
		Write("content/sounds/LoaderDing.ogg", "played by nobody");
		manager->GetDataRes(1)->SetUnlockState(1);
		ReadCatalogue(R"({
			"ui_bundle": [
				{"key_bundle": "UICanvas", "bundle_name": "UICanvas", "local_path": "ui.bundle", "type": 1},
				{"key_bundle": "UIShop", "bundle_name": "UIShop", "local_path": "ui.bundle"},
				{"key_bundle": "UIGone", "bundle_name": "UIGone", "local_path": "gone.bundle"}],
			"atlas_bundle": [
				{"key_bundle": "commonAtlas", "bundle_name": "icons", "local_path": "art.bundle", "type": 1},
				{"key_bundle": "userAvatarAtlas", "bundle_name": "gone", "local_path": "art.bundle"},
				{"key_bundle": "storeAtlas", "bundle_name": "gone", "local_path": "gone.bundle"}],
			"map_bg": [{"key_bundle": "PrefabMap*", "local_path": "maps.bundle"}],
			"sound_bundle": [
				{"local_path": "sounds.bundle", "type": 1},
				{"local_path": "sounds.bundle", "id_res": 1},
				{"local_path": "gone.bundle", "id_res": 2}]})");
	}

	std::string GetPath(const std::string& bundle) { return Support::GetPathByPlatform(bundle); }
	// Writes down who was called, and with what.
	template <class T>
	Action<T*> Note(const std::string& who) {
		return [this, who](T* what) { calls += who + (what ? " " : "- "); };
	}
	Action<> Note(const std::string& who) {
		return [this, who] { calls += who + " "; };
	}
	std::string TakeCalls() { return std::exchange(calls, ""); }

	std::string calls;
};

TEST_F(AssetBundleLoaderTest, OpensAFileOnceForAllWhoWait) {
	Ref<Bundle> opened;
	loader->LoadAssetBundleAsync(GetPath("ui.bundle"), [&](Bundle* bundle) {
		opened = bundle;
		calls += "first ";
	});
	loader->LoadAssetBundleAsync(GetPath("ui.bundle"), Note<Bundle>("second"));
	EXPECT_EQ(TakeCalls(), "");
	Step();
	EXPECT_EQ(TakeCalls(), "second first ");

	EXPECT_EQ(loader->LoadAssetBundleSync(GetPath("ui.bundle")), opened);
	loader->ReleaseCachedBundle();
	EXPECT_FALSE(opened.IsAlive());
	loader->LoadAssetBundleAsync(GetPath("gone.bundle"), Note<Bundle>("gone"));
	Step();
	EXPECT_EQ(TakeCalls(), "gone- ");
	EXPECT_EQ(log.Count("Load async bundle pathAsset = "), 1u);
}

TEST_F(AssetBundleLoaderTest, LoadsPopupsByTheLastPartOfTheirPath) {
	loader->LoadUIBundle("Prefabs/UI/Map/UIShop", Note<Node>("shop"));
	EXPECT_EQ(TakeCalls(), "shop ");
	EXPECT_FALSE(loader->LoadUIBundleRuntime("Prefabs/UI/Map/UIShop")) << "only common ones are kept";
	loader->LoadUIBundle("UICanvas", Note<Node>("canvas"));
	EXPECT_TRUE(loader->LoadUIBundleRuntime("Prefabs/UI/Map/UICanvas"));

	for (int i = 0; i < 2; i++) {
		loader->LoadUIBundle("Prefabs/UI/Map/UIGone", Note<Node>("gone"));
		loader->LoadUIBundle("Prefabs/UI/Map/UIUnknown", Note<Node>("unknown"));
	}
	EXPECT_EQ(TakeCalls(), "canvas gone- gone- ");
	EXPECT_TRUE(Support::ListBundleLoading.empty());
}

TEST_F(AssetBundleLoaderTest, LoadsTheCommonContentAndClosesTheBundles) {
	loader->LoadAllAssetCommon(Note("done"));
	loader->LoadUIBundle("UIShop", Note<Node>("shop")); // closes a bundle that is in use
	loader->ReleaseCachedBundle();
	Step(2);
	loader->ReleaseCachedBundle();
	EXPECT_EQ(TakeCalls(), "shop ");
	Step();
	EXPECT_EQ(TakeCalls(), "done ");
	EXPECT_TRUE(loader->LoadUIBundleRuntime("UICanvas"));
	EXPECT_TRUE(loader->LoadAtlasBundleRunTime("commonAtlas", "BundleUI"));
	EXPECT_TRUE(Support::ListBundleMap["PrefabMap1"]);
	EXPECT_TRUE(AudioClips::list_clip_basic["LoaderDing"]);
	EXPECT_EQ(log.Text(), "");

	ReadCatalogue("{}");
	loader->LoadAllAssetCommon(Note("nothing"));
	EXPECT_EQ(TakeCalls(), "nothing ");
}

TEST_F(AssetBundleLoaderTest, LoadsAtlasesAndRemembersMissingOnes) {
	loader->LoadAtlasBundle("storeAtlas", "BundleUI", Note<Atlas>("store"));
	loader->LoadAtlasBundle("unknown", "BundleUI", Note<Atlas>("unknown"));
	EXPECT_EQ(TakeCalls(), "") << "neither calls back";
	loader->LoadAtlasBundle("userAvatarAtlas", "BundleUI", Note<Atlas>("avatars"));
	ReadCatalogue("{}");
	loader->LoadAtlasBundle("userAvatarAtlas", "BundleUI", Note<Atlas>("avatars"));
	EXPECT_EQ(TakeCalls(), "avatars- avatars- ");
}

TEST_F(AssetBundleLoaderTest, ScreensFindTheirPictures) {
	ResourceManager::LoadIconCoin(12, Note<Sprite>("coin"));
	ResourceManager::LoadSpriteFromCommonAtlas("coin12", Note<Sprite>("sprite"));
	ResourceManager::LoadSpriteFromCommonAtlas("gone", Note<Sprite>("gone"));
	EXPECT_EQ(TakeCalls(), "coin sprite ");
	EXPECT_EQ(ResourceManager::GetCoinName(12) + " " + ResourceManager::GetCoinName(13), "coin12 coin_default") << "else there would be a white square";
	EXPECT_FALSE(ResourceManager::LoadTeamAvatarSprite("cat"));

	// The stickers' bundle goes at the frame's end, their pictures stay.
	Write("content/assets/stickers.bundle", R"({"dir": "stickers"})");
	Write("content/assets/stickers/Skeletons/wave.txt", "bone hand\n");
	WritePicture("content/assets/stickers/socialStickerAtlas/hello.png");
	ReadCatalogue(R"({"atlas_bundle": [{"key_bundle": "socialStickerAtlas", "bundle_name": "socialStickerAtlas", "local_path": "stickers.bundle"}]})");
	Ref<Sprite> hello = ResourceManager::LoadChatStickerSprite("hello");
	EXPECT_TRUE(ResourceManager::LoadChatStickerSkeleton("wave"));
	Ref<Bundle> bundle = ResourceManager::LoadStickerAssetBundle();
	EXPECT_TRUE(bundle);
	Step(1);
	EXPECT_FALSE(bundle.IsAlive());
	EXPECT_EQ(ResourceManager::LoadChatStickerSprite("hello"), hello);
	EXPECT_TRUE(ResourceManager::LoadChatStickerSkeleton("wave"));
	EXPECT_FALSE(ResourceManager::LoadChatStickerSkeleton("hello"));
}

TEST_F(AssetBundleLoaderTest, ServersCanOnlyNameDownloadedPopups) {
	WriteBundle("data/event_popup/party", {"UIEventPopup"});
	WriteBundle("secret", {"UIEventPopup"});
	for (const char* file : {"../../secret", "gone", ""}) {
		loader->LoadAssetBundleCustom("event_popup", file, "Prefabs/UI/UIEventPopup", Note<Node>("loaded"), Note("failed"));
		EXPECT_EQ(TakeCalls(), "failed ") << file;
	}
	loader->LoadAssetBundleCustom("event_popup", "party", "Prefabs/UI/UIEventPopup", Note<Node>("loaded"), Note("failed"));
	EXPECT_EQ(TakeCalls(), "loaded ");
}

TEST_F(AssetBundleLoaderTest, KeepsOnlyTheCurrentMapsBackground) {
	for (int id : {1, 2, 5, 9}) {
		loader->LoadBundleBgMap(id, Note<Node>(std::to_string(id)));
	}
	EXPECT_EQ(TakeCalls(), "1 2 5 ");
	EXPECT_FALSE(Support::CheckHasMapLoading());
	Gameplay::GameplayManager::CurrentRestaurant = 2;
	loader->RemoveCacheMap(-1);
	EXPECT_EQ(Support::ListBundleMap.size(), 1u);
	EXPECT_TRUE(Support::ListBundleMap["PrefabMap2"]);
	Gameplay::GameplayManager::CurrentRestaurant = 1;
}

TEST_F(AssetBundleLoaderTest, HoldsTheSoundsOfOneRestaurant) {
	loader->LoadAudioBundleGamePlay(1, Note("loaded"), Note("failed"));
	EXPECT_EQ(TakeCalls(), "");
	Step();
	loader->LoadAudioBundleGamePlay(1, Note("again"), Note("failed"));
	EXPECT_EQ(TakeCalls(), "loaded again ");
	EXPECT_TRUE(AudioClips::list_clip_game_play["LoaderDing"]);

	loader->LoadAudioBundleGamePlay(2, Note("loaded"), Note("failed"));
	EXPECT_TRUE(AudioClips::list_clip_game_play.empty());
	loader->LoadAudioBundleGamePlay(5, Note("loaded"), Note("unknown"));
	Step();
	EXPECT_EQ(TakeCalls(), "unknown failed ");
	EXPECT_EQ(log.Count("LoadAudioBundleGamePlay Error  rest_id = 2"), 1u);
	EXPECT_EQ(log.Count("LoadAudioBundleGamePlay Error assetModel is null rest_id = 5"), 1u);
}
