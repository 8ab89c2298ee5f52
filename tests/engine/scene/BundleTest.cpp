#include "engine/device/App.h"
#include "engine/drawing/Sprite.h"
#include "engine/motion/SkeletonData.h"
#include "engine/scene/Bundle.h"
#include "engine/scene/Template.h"
#include "engine/sound/AudioClip.h"
#include "engine/storage/Files.h"
#include "engine/ui/Image.h"
#include "tests/support/LogLines.h"
#include "tests/support/TestFolder.h"

#include <gtest/gtest.h>

#include <filesystem>

class BundleTest : public testing::Test {
protected:
	void SetUp() override { App::ConnectAssets(); }
	void TearDown() override {
		Bundle::Clear();
		Atlas::UnloadAll();
		Files::SetContent("");
	}

	void Write(const std::string& path, const std::string& bytes) {
		Files::MakeFolder(Files::Folder(folder / path));
		Files::Write(folder / path, bytes);
	}
	void WritePicture(const std::string& path) {
		Texture* texture = Texture::Make({2, 2, std::vector<Color32>(4)}, path);
		Write(path, texture->EncodePng());
		delete texture;
	}
	Bundle* Open(const std::string& text = R"({"dir": "things"})") {
		Write("things.bundle", text);
		return Bundle::Open(folder / "things.bundle");
	}

	TestFolder folder;
	LogLines log;
};

TEST_F(BundleTest, KnowsEachThingByItsNameAndKind) {
	Write("things/screens/Box.txt", "Box size=10,20 +Image sprite=icons/gem\n");
	Write("things/prices.json", "[1, 2]");
	Write("things/Skeletons/egg.txt", "bone egg\n");
	Write("things/notes.md", "Nothing for the game");
	WritePicture("things/icons/gem.png");
	Bundle* bundle = Open();
	ASSERT_TRUE(bundle);

	Node* box = bundle->Load<Node>("Box");
	ASSERT_TRUE(box);
	EXPECT_EQ(box->Get<Image>()->GetSprite(), bundle->Load<Atlas>("icons")->Find("gem")) << "templates find the bundle's own pictures";
	EXPECT_EQ(bundle->Load("Prefabs/UI/Box"), box) << "a path may lead to the name";
	EXPECT_EQ(bundle->Load<TextAsset>("prices")->text, "[1, 2]");
	EXPECT_EQ(bundle->Load<SkeletonAsset>("egg")->data->FindBone("egg"), 0);
	EXPECT_EQ(bundle->Load<SkeletonAsset>("egg")->atlas, "icons");

	EXPECT_FALSE(bundle->Load<Atlas>("Box"));
	EXPECT_FALSE(bundle->Contains("notes"));
	EXPECT_EQ(bundle->GetNames().size(), 4u);
	EXPECT_EQ(bundle->GetNames<Node>(), std::vector<std::string>{"Box"});
	EXPECT_EQ(log.Text(), "");
}

TEST_F(BundleTest, FindsWhatCameWithTheGame) {
	Write("content/sounds/BundleDing.ogg", "played by nobody");
	Write("content/sounds/BundleDong.ogg", "played by nobody");
	Write("content/resources/Prefabs/Box.txt", "Box\n");
	Write("content/art/fruit.json", R"({"pages": ["fruit_0.png"], "sprites": {"pear": {"rect": [0, 0, 2, 2], "size": [2, 2], "at": [0, 0]}}})");
	WritePicture("content/art/fruit_0.png");
	Files::SetContent(folder / "content");

	Bundle* bundle = Open(R"({"content": ["art", "resources/Prefabs", "sounds/BundleDing", "../things", "fonts"]})");
	ASSERT_TRUE(bundle);
	EXPECT_EQ(bundle->GetNames(), (std::vector<std::string>{"fruit", "Box", "BundleDing"}));
	EXPECT_EQ(log.Count("didn't come with the game"), 2u) << log.Text();
	EXPECT_EQ(bundle->Load<AudioClip>("BundleDing"), AudioClip::Get("BundleDing"));
	EXPECT_EQ(bundle->Load<Atlas>("fruit")->Find("pear"), Atlas::FindSprite("fruit/pear"));
}

TEST_F(BundleTest, RefusesWhatIsNoBundleOrLeavesItsFolder) {
	Write("secret/key.json", "1");
	Write("inner/other.txt", "Other\n");
	std::filesystem::create_directory_symlink(folder / "secret", folder / "inner/link");
	for (const char* text : {"", "{}", "[]", "1", "no JSON", "{\"dir\": 3", R"({"dir": "../secret"})", R"({"dir": "/tmp"})", R"({"dir": "link"})"}) {
		Write("inner/test.bundle", text);
		EXPECT_FALSE(Bundle::Open(folder / "inner/test.bundle")) << text;
	}
	EXPECT_FALSE(Bundle::Open(folder / "missing.bundle"));
	EXPECT_FALSE(Bundle::Open(folder / "inner"));
}

TEST_F(BundleTest, ThingsOutliveTheirBundleUntilTheirFileChanges) {
	Write("things/Box.txt", "Box size=10,10\n");
	Bundle* bundle = Open();
	Ref<Node> first = bundle->Load<Node>("Box");
	bundle->Unload(false);
	ASSERT_TRUE(first.IsAlive());

	bundle = Open();
	EXPECT_EQ(bundle->Load<Node>("Box"), first) << "opening a popup often makes no copies";
	Write("things/Box.txt", "Box size=20,10\n");
	Ref<Node> second = bundle->Load<Node>("Box");
	EXPECT_EQ(second->GetSizeDelta().x, 20);
	EXPECT_TRUE(first.IsAlive()) << "somebody may still use it";

	bundle->Unload(true);
	EXPECT_FALSE(second.IsAlive());
	EXPECT_TRUE(Open()->Load<Node>("Box"));
}

TEST_F(BundleTest, AllCanBeClosedAtOnce) {
	Write("things/Box.txt", "Box\n");
	Ref<Bundle> first = Open();
	Ref<Bundle> second = Open();
	Ref<Node> box = first->Load<Node>("Box");
	Bundle::UnloadAll(false);
	EXPECT_FALSE(first.IsAlive() || second.IsAlive());
	EXPECT_TRUE(box.IsAlive());
}

TEST_F(BundleTest, ADamagedThingIsMissedButTheOthersAreThere) {
	Write("things/Torn.txt", std::string("\0\x01\xFF\xFE", 4));
	Write("things/Box.txt", "Box\n");
	Write("things/icons/gem.png", "no picture");
	WritePicture("things/icons/heart.png");
	Bundle* bundle = Open();
	EXPECT_EQ(bundle->LoadAll<Node>().size(), 1u);
	size_t lines = log.Count();
	EXPECT_GT(lines, 0u);
	EXPECT_FALSE(bundle->Load("Torn"));
	EXPECT_EQ(log.Count(), lines) << "it is told once";
	EXPECT_TRUE(bundle->Load<Atlas>("icons")->Find("heart"));
}
