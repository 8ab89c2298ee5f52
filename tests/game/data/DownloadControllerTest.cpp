#include "engine/scene/Template.h"
#include "engine/values/Clock.h"
#include "game/data/DownloadPaths.h"
#include "game/start/SceneLoadingHandle.h"
#include "game/ui/texts/I18nExtension.h"
#include "tests/game/data/Downloads.h"

// The download screen's bar, and what the start does before it goes on to the map.
class DownloadControllerTest : public Downloads {
protected:
	void SetUp() override {
		GameContent::SetUp();
		Node* scene = Template::Read(R"(DownloadData +InternetManager +ExtractFileController +DownloadController _processBar=@bar
	bar active=false
		_imgProcess size=100,20 +Image
		_imgProcess_right +Image
		_txtPercent +Text
)", "test");
		screen = scene->Clone();
		Template::Discard(scene);
		controller = screen->Get<DownloadController>();
	}
	float GetFill() { return controller->GetCurrentProcessValue(); }
	std::string GetText() { return screen->FindBelow("_txtPercent")->Get<Text>()->GetText(); }
	float GetEnd() { return screen->FindBelow("_imgProcess_right")->GetLocalPosition().x; }
	void Wait(double seconds) { Step(int(seconds * 60 + 0.5)); }

	Node* screen = nullptr;
};

TEST_F(DownloadControllerTest, TheBarFillsByItselfUntilThereIsMoreToShow) {
	EXPECT_TRUE(screen->Find("bar")->IsActive());
	EXPECT_EQ(GetFill(), 0.2f);
	EXPECT_EQ(GetText(), I18nExtension::GetTextI18n("Loading...") + "20%");
	Wait(0.3);
	EXPECT_NEAR(GetFill(), 0.35f, 0.03f);
	EXPECT_NEAR(GetEnd(), -51 + 100 * GetFill(), 0.01f);
	Wait(2);
	EXPECT_NEAR(GetFill(), 0.5f, 0.02f) << "it rests";
	Wait(2);
	EXPECT_NEAR(GetFill(), 0.99f, 0.01f);

	controller->OnSetUIProcess(0.3f, "Loading_Percent");
	EXPECT_NEAR(GetFill(), 0.99f, 0.01f);
	EXPECT_TRUE(controller->IsLoadingFake());
	controller->OnSetUIProcess(1, "Loading_Percent");
	EXPECT_EQ(GetFill(), 1);
	EXPECT_FALSE(controller->IsLoadingFake());
}

TEST_F(DownloadControllerTest, DownloadsFillAboutHalfOfIt) {
	controller->OnSetUIProcess(1, "Downloading2", 2, 3, true);
	EXPECT_GE(GetFill(), 0.4f);
	EXPECT_LE(GetFill(), 0.55f);
	float fill = GetFill();
	Wait(1);
	EXPECT_EQ(GetFill(), fill) << "nothing moves by itself any more";
	controller->OnSetUIProcess(0.04f);
	EXPECT_FALSE(screen->FindBelow("_imgProcess_right")->IsActive());
}

TEST_F(DownloadControllerTest, TheStartFetchesWhatIsNew) {
	Scenes::build = [](const std::string&) { return true; };
	Node::Create("config")->Add<GameConfigManager>();
	Node::Create("scenes")->Add<SceneLoadingHandle>();
	APIItemMapSupport::GetConfigureMap({}); // nobody has read it yet
	Write("content/resources/FileConfigsV2/table_map.json", R"([{"id_map": 1}, {"id_map": 4}])");
	manager->GetDataRes(4)->SetUnlockState(1);
	FileConfigures manifest = {{"GameConfigure", MakeEntry("GameConfigure.zip", BUILT_IN + 1, true)}, {"gone", MakeEntry("gone.json", BUILT_IN + 1, false)}};
	manifest["GameConfigure"].save_path = "GameConfigure";
	manifest["fourth"] = MakeEntry("fourth.json", BUILT_IN + 1, false);
	manifest["fourth"].res = 4;
	server.On("/fourth.json", {.body = "{}"});
	server.On("/GameConfigure.zip", {.body = MakeTestArchive({{"table_bundle_gameplay.json", R"({"BundleRes1": {"version": 2080500003, "require_version": 2080500002, "is_zip": 1, "name_file": "Restaurant_1.zip", "save_path": "RuntimeData/Restaurant", "path_download": ")" + server.Url("/Restaurant_1.zip") + "\"}}"}})});
	server.On("/Restaurant_1.zip", {.body = MakeTestArchive(MakeRestaurant(1, "new"))});
	Write("content/resources/JsonConfigureV2/remote_configure.json", ToJson(manifest));

	controller->OnCheckDownloadResource();
	EXPECT_TRUE(StepUntil([&] { return Scenes::GetActiveName() == "SceneMap"; }));
	Scenes::Load("");
	Step(1);
	Scenes::build = nullptr;
	EXPECT_EQ(InstalledVersions::GetDownloadedVersion("GameConfigure"), BUILT_IN + 1);
	EXPECT_EQ(InstalledVersions::GetDownloadedVersion("gone"), 0);
	EXPECT_EQ(InstalledVersions::GetDownloadedVersion("fourth"), BUILT_IN + 1) << "the player has opened that restaurant";
	EXPECT_EQ(controller->GetNumFileDownloadBefore(), 3);
	EXPECT_EQ(AssetBundleGamePlay::GetAssetBundleGPVersion(1), BUILT_IN + 3);
	EXPECT_EQ(Installed()["RuntimeData/Restaurant/Restaurant_1/part_9"], "new");
	EXPECT_TRUE(std::exchange(AssetBundleSupport::needReloadAllData, false)) << "the next level is a new one";
	EXPECT_EQ(GetFill(), 1);
}

TEST_F(DownloadControllerTest, WhatIsOnItsWayOutlastsThePhonesSleep) {
	Scenes::build = [](const std::string&) { return true; };
	Node::Create("config")->Add<GameConfigManager>();
	Node::Create("scenes")->Add<SceneLoadingHandle>();
	server.On("/Restaurant_5.zip", {.body = MakeTestArchive(MakeRestaurant(5, std::string(40000, 'x'))), .pause = 0.05});
	auto files = std::make_shared<FileConfigures>();
	(*files)["BundleRes5"] = MakeEntry("Restaurant_5.zip", BUILT_IN + 1, true);
	bool isOver = false;
	controller->OnDownloadListFile(files, [&] { isOver = true; });
	const std::string incoming = Files::Join(Files::Data(), DownloadPaths::INCOMING_FOLDER);
	ASSERT_TRUE(StepUntil([&] { return !Files::ListFiles(incoming).empty(); }));

	Clock::SetDeviceTime(Clock::Now().AddHours(30 * 24));
	controller->OnCheckDownloadResource();
	EXPECT_TRUE(StepUntil([&] { return isOver; }));
	Clock::UseSystem();
	Scenes::Load("");
	Step(1);
	Scenes::build = nullptr;
	EXPECT_EQ(InstalledVersions::GetDownloadedVersion("BundleRes5"), BUILT_IN + 1);
}
