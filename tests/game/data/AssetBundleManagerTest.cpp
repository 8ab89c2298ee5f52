#include "game/data/AssetBundleManager.h"

#include "game/data/AtlasHub.h"
#include "game/foundation/MonoManager.h"
#include "tests/game/data/GameContent.h"

using Manager = QuillBarrow::AssetBundleManager;
using LoadError = Manager::LoadError;

class AssetBundleManagerTest : public GameContent {
protected:
	void SetUp() override {
		GameContent::SetUp();
		WriteBundle("data/AssetBundleBuilds/Grill", {"pan", "lid"});
		WriteBundle("content/resources/Kitchen-bundle.json", {"Timer"});
		WritePicture("data/AssetBundleBuilds/Grill_files/icons/egg.png");
		Node::Create("MonoManager")->Add<QuillBarrow::MonoManager>();
	}

	Manager* bundles = Manager::Instance();
	LoadError error = LoadError::None;
};

TEST_F(AssetBundleManagerTest, TellsWhyThereIsNothing) {
	Write("data/AssetBundleBuilds/photo", "no bundle");
	struct Case {
		const char* path;
		const char* name;
		LoadError error;
	};
	for (Case one : {Case{"Grill", "pan", LoadError::None}, {"Kitchen-bundle", "Timer", LoadError::None}, {"nowhere", "pan", LoadError::FileNotFound},
			{"", "pan", LoadError::FileNotFound}, {"photo", "pan", LoadError::LoadBundleFail}, {"Grill", "wok", LoadError::AssetNotFound}}) {
		bool isLoaded = bundles->LoadAsset(one.path, one.name, error);
		EXPECT_EQ(ToText(error), ToText(one.error)) << one.path;
		EXPECT_EQ(isLoaded, one.error == LoadError::None) << one.path;
	}
	EXPECT_FALSE(bundles->LoadSpriteAtlas("Grill", "pan", error)) << "it is a template";
	EXPECT_EQ(error, LoadError::None);
}

TEST_F(AssetBundleManagerTest, KeepsBundlesOpenWhateverTheCaseOfTheirPaths) {
	bundles->LoadAsset(folder / "data/AssetBundleBuilds/Grill", "pan", error);
	EXPECT_TRUE(bundles->GetLoadedBundle(Files::Data() + "/assetbundlebuilds/GRILL"));
	bundles->LoadAsset("Grill", "pan", error);
	Ref<Bundle> open = bundles->GetLoadedBundle("gRILL");
	ASSERT_TRUE(open);
	EXPECT_EQ(bundles->GetAllAssetNames("grill").size(), 3u);

	Ref<Node> pan = bundles->LoadGameObject("Grill", "pan", error);
	bundles->Unload("GRILL", false);
	EXPECT_FALSE(open.IsAlive());
	EXPECT_TRUE(pan.IsAlive());
	EXPECT_TRUE(bundles->GetAllAssetNames("Grill").empty());
	EXPECT_EQ(log.Count("GetAllAssetNames | Bundle not loaded! | Grill"), 1u);

	Ref<Bundle> others = loader->LoadAssetBundleSync(folder / "data/AssetBundleBuilds/Grill");
	bundles->Dispose(false);
	EXPECT_FALSE(others.IsAlive()) << "it closes all that are open";
}

TEST_F(AssetBundleManagerTest, EachOneWhoWaitsGetsWhatHeAskedFor) {
	std::string calls;
	auto note = [&calls](Node* what) { calls += what ? what->name + " " : "nothing "; };
	bundles->LoadGameObjectAsync("Grill", "pan", note);
	bundles->LoadGameObjectAsync("Grill", "lid", note);
	bundles->LoadGameObjectAsync("Grill", "wok", note);
	EXPECT_EQ(calls, "");
	bundles->LoadGameObjectAsync("nowhere", "pan", note);
	Step();
	EXPECT_EQ(calls, "nothing pan lid nothing ");
	EXPECT_EQ(log.Count("Filepath not existed at LoadAssetAsync! nowhere"), 1u);

	bundles->LoadGameObjectAsync("Kitchen-bundle", "Timer", note);
	bundles->Dispose(false); // the level is over
	Step();
	EXPECT_EQ(calls, "nothing pan lid nothing ");
}

TEST_F(AssetBundleManagerTest, AHubGivesOutTheSpritesOfAnAtlas) {
	Atlas* atlas = bundles->LoadSpriteAtlas("Grill", "icons", error);
	QuillBarrow::AtlasHub hub(atlas);
	Ref<Sprite> egg = hub.GetSprite("egg");
	EXPECT_TRUE(egg);
	EXPECT_FALSE(hub.GetSprite("") || hub.GetSprite("wok"));
	hub.Dispose();
	EXPECT_FALSE(hub.GetSprite("egg"));
	EXPECT_EQ(egg->texture->GetPixels().colors.size(), 4u) << "a template may still show it";
	EXPECT_THROW(QuillBarrow::AtlasHub(nullptr), Error);
}
