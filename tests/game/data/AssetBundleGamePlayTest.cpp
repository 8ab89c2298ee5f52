#include "game/data/DownloadController.h"
#include "tests/game/data/GameContent.h"

using GamePlay = AssetBundleGamePlay;

namespace {
	// Keeps the lists that it should download, as a job does.
	class QuietDownloads : public DownloadController {
	public:
		struct Job {
			std::shared_ptr<FileConfigures> files;
			Action<> onDone;
		};
		std::vector<Job> jobs;
		void OnDownloadListFile(std::shared_ptr<FileConfigures> files, Action<> onDone, Action<float>, Action<>, const std::string&, Action<int>) override {
			jobs.push_back({files, onDone});
		}
		COMPONENT(QuietDownloads, DownloadController)
	};
	REGISTER(QuietDownloads)

	std::vector<std::string> GetKeys(const FileConfigures& files) {
		std::vector<std::string> keys;
		for (const auto& [key, file] : files) {
			keys.push_back(key);
		}
		return keys;
	}
}

class AssetBundleGamePlayTest : public GameContent {
protected:
	static constexpr int BUILT_IN = AssetBundleSupport::DEFAULT_VERSION;
	using Keys = std::vector<std::string>;

	// The folder with the restaurant's files.
	std::string Install(int id) {
		for (const auto& [name, text] : MakeRestaurant(id, "")) {
			Write("data/" + name, text);
		}
		GamePlay::ListBundleGamePlay[GamePlay::GetRestaurantBundleName(id)] = {.name_file = "Restaurant_" + std::to_string(id) + ".zip"};
		return GamePlay::GetPathSaveRestaurant(id);
	}
};

TEST_F(AssetBundleGamePlayTest, SortsWhatMustAndWhatShouldBeReplaced) {
	SetDownloaded("BundleRes2", BUILT_IN + 1);
	SetDownloaded("BundleRes5", BUILT_IN + 3);
	SetDownloaded("BundleRes6", 7);
	GamePlay::GetDataFromFile({
		{"BundleRes1", {.version = BUILT_IN + 1, .require_version = BUILT_IN}}, // came with the game
		{"BundleRes2", {.version = BUILT_IN + 3, .require_version = BUILT_IN + 2}},
		{"BundleRes3", {.version = BUILT_IN + 3, .require_version = BUILT_IN + 3}}, // was never downloaded
		{"BundleRes4", {.version = BUILT_IN + 1, .require_version = BUILT_IN + 1}},
		{"BundleRes5", {.version = BUILT_IN + 3, .require_version = BUILT_IN}},
		{"BundleRes6", {.version = 8, .require_version = 7}},
	});
	EXPECT_EQ(GetKeys(*GamePlay::ListBundleForceUpdate), (Keys{"BundleRes2", "BundleRes4"}));
	EXPECT_EQ(GetKeys(GamePlay::ListBundleAutoUpdate), (Keys{"BundleRes1", "BundleRes6"}));
	EXPECT_TRUE(GamePlay::HasBundleForeDownload());
	EXPECT_EQ(manager->GetDataRes(1)->GetUnlockState(), 1);
}

TEST_F(AssetBundleGamePlayTest, UpdatesBeginOnceAndWhenTheMapStands) {
	auto* downloads = Node::Create("downloads")->Add<QuietDownloads>();
	Scenes::build = [](const std::string&) { return true; };
	auto GoTo = [&](const char* scene) {
		Scenes::Load(scene);
		Step(3);
	};
	Step(1);
	GamePlay::GetDataFromFile({{"BundleRes1", {.version = BUILT_IN + 1, .rest_id = 1}}, {"BundleRes4", {.version = BUILT_IN + 1, .rest_id = 4}}});
	GoTo("Blank");
	EXPECT_TRUE(downloads->jobs.empty()) << "the very first level";
	GoTo("SceneMap");
	GoTo("Blank");
	GoTo("SceneMap");
	ASSERT_EQ(downloads->jobs.size(), 1u);
	EXPECT_EQ(GetKeys(*downloads->jobs[0].files), (Keys{"BundleRes1", "BundleRes4"}));

	downloads->jobs[0].files->clear(); // a job takes out what it has
	EXPECT_EQ(GamePlay::ListBundleAutoUpdate.size(), 2u);
	downloads->jobs[0].onDone();
	EXPECT_TRUE(AssetBundleSupport::needReloadAllData) << "nothing has arrived";
	SetDownloaded("BundleRes1", BUILT_IN + 1);
	downloads->jobs[0].onDone();
	EXPECT_FALSE(AssetBundleSupport::needReloadAllData) << "the current restaurant has its new content already";
	GoTo("");
	Scenes::build = nullptr;
}

TEST_F(AssetBundleGamePlayTest, KnowsWhichRestaurantsAreThere) {
	for (int id : {1, 4, 5}) {
		Install(id);
	}
	struct Case {
		int id, version;
		bool isThere;
	};
	for (Case one : {Case{4, 0, false}, {4, 5, false}, {4, BUILT_IN - 1, false}, {4, BUILT_IN, true}, {5, 0, false}, {5, 5, true}, {7, 0, false}, {7, 5, true}}) {
		SetDownloaded(GamePlay::GetRestaurantBundleName(one.id), one.version);
		EXPECT_EQ(GamePlay::CheckHasBundleGamePlay(one.id), one.isThere) << one.id << " " << one.version;
	}
	GamePlay::ClearAllKeyDownRest();
	EXPECT_EQ(GamePlay::GetAssetBundleGPVersion(5), 0);
	EXPECT_EQ(GamePlay::GetAssetBundleGPVersion(7), 5) << "it isn't on the map";
}

TEST_F(AssetBundleGamePlayTest, WhatADeveloperTriesStaysAfterARestart) {
	GamePlay::ListBundleGamePlay = {{"BundleRes5", {.name_file = "Restaurant_5.zip", .version = BUILT_IN + 5, .save_path = "Elsewhere"}}};
	Write("packed/Items.json", "{}");
	GamePlay::Install(5, folder / "packed");
	EXPECT_TRUE(Files::Exists(Files::Data() + "/Elsewhere/Restaurant_5/Items.json")) << "the next start looks where the table says";
	GamePlay::OnGetBundleAutoUpdate();
	EXPECT_TRUE(GamePlay::ListBundleAutoUpdate.empty());
}

TEST_F(AssetBundleGamePlayTest, ADamagedDownloadMakesRoomForWhatCameWithTheGame) {
	const std::string file = Install(1) + "/DataFile.json";
	auto IsInUse = [&] {
		SetDownloaded("BundleRes1", BUILT_IN + 1);
		GamePlay::checkedVersions.clear(); // the next start
		return GamePlay::CheckHasBundleGamePlay(1);
	};
	EXPECT_TRUE(IsInUse());
	for (const char* text : {"", "{\"levels\": [", "<html>"}) {
		Files::Write(file, text);
		EXPECT_FALSE(IsInUse()) << text;
		EXPECT_EQ(GamePlay::GetAssetBundleGPVersion(1), 0) << "it must be fetched anew";
	}
	Install(1);
	EXPECT_TRUE(IsInUse());

	// A phone that went out while it was unpacking.
	WritePicture("picture.png");
	const std::string picture = Files::ReadBytes(folder / "picture.png");
	const std::string page = Files::Folder(file) + "/Dishes/atlas1_0.png";
	Files::MakeFolder(Files::Folder(page));
	for (size_t length = 0; length < picture.size(); length++) {
		Files::Write(page, picture.substr(0, length));
		EXPECT_FALSE(IsInUse()) << length << " of " << picture.size();
		std::string changed = picture;
		changed[length] ^= 1;
		Files::Write(page, changed);
		EXPECT_FALSE(IsInUse()) << length << " changed";
	}
	Files::Write(page, picture);
	EXPECT_TRUE(IsInUse());

	Files::Delete(file);
	EXPECT_FALSE(IsInUse());
	Files::DeleteFolder(Files::Folder(file));
	EXPECT_FALSE(IsInUse());
}

TEST_F(AssetBundleGamePlayTest, ARestaurantNeedsAllItsFiles) {
	EXPECT_TRUE(GamePlay::CheckEnoughFileGameplay(1)) << "it came with the game";
	APIItemMapSupport::GetConfigureMap({{.id_map = 1}, {.id_map = 2}, {.id_map = 3}, {.id_map = 5}});
	SetDownloaded("BundleRes5", BUILT_IN + 1);
	EXPECT_FALSE(GamePlay::CheckEnoughFileGameplay(5)) << "the table doesn't know it";

	GamePlay::ListBundleGamePlay["BundleRes5"] = {.name_file = "Restaurant_5.zip", .save_path = "Restaurant"};
	EXPECT_EQ(GamePlay::GetPathSaveRestaurant(5), Files::Data() + "/Restaurant/Restaurant_5");
	EXPECT_FALSE(GamePlay::CheckEnoughFileGameplay(5));
	for (int i = 1; i <= 13; i++) {
		EXPECT_FALSE(GamePlay::CheckEnoughFileGameplay(5)) << i;
		Write("data/Restaurant/Restaurant_5/" + std::to_string(i), "");
	}
	EXPECT_TRUE(GamePlay::CheckEnoughFileGameplay(5));

	GamePlay::ListBundleGamePlay["BundleRes5"].save_path = "../content";
	EXPECT_EQ(GamePlay::GetPathSaveRestaurant(5), "");
	GamePlay::ListBundleGamePlay["BundleRes5"] = {};
	EXPECT_EQ(GamePlay::GetPathSaveRestaurant(5), "") << "else an installed restaurant would replace all that the player has";
}
