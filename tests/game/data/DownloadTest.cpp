#include "engine/scene/Template.h"
#include "game/data/DownloadPaths.h"
#include "game/data/DownloadTrigger.h"
#include "game/data/InstalledVersions.h"
#include "game/data/SceneDownloadData.h"
#include "game/data/TableBundleGamePlay.h"
#include "game/data/screens/PopupRequireInternet.h"
#include "game/foundation/NotificationCenter.h"
#include "tests/game/data/Downloads.h"

class DownloadTest : public Downloads {};

TEST_F(DownloadTest, ARestaurantIsThereWithoutARestart) {
	AssetBundleGamePlay::ListBundleGamePlay = {{"BundleRes5", MakeEntry("Restaurant_5.zip", BUILT_IN + 1, true)}};
	server.On("/Restaurant_5.zip", {.body = MakeTestArchive(MakeRestaurant(5, std::string(40000, 'x'))), .pause = 0.03});
	EXPECT_FALSE(AssetBundleGamePlay::CheckEnoughFileGameplay(5));

	std::vector<float> shown;
	int ends = 0;
	auto* center = NotificationCenter::DefaultCenter();
	center->AddObserverFunc(this, "naviBundleRes5", [&](const NotificationArgs& args) { shown.push_back(std::get<float>(args.at(0))); });
	center->AddObserverFunc(this, "complete_naviBundleRes5", [&](const NotificationArgs&) {
		ends++;
		EXPECT_TRUE(AssetBundleGamePlay::CheckEnoughFileGameplay(5));
	});
	EXPECT_EQ(Fetch("BundleRes5", AssetBundleGamePlay::ListBundleGamePlay["BundleRes5"]), "done");
	center->RemoveObserver(this, "naviBundleRes5");
	center->RemoveObserver(this, "complete_naviBundleRes5");
	EXPECT_EQ(ends, 1);
	ASSERT_GT(shown.size(), 2u);
	EXPECT_TRUE(std::is_sorted(shown.begin(), shown.end()));
	EXPECT_EQ(shown.back(), 100);
	EXPECT_TRUE(AssetBundleGamePlay::CheckHasBundleGamePlay(5));
	EXPECT_EQ(Installed().size(), size_t(AssetBundleGamePlay::NumFileGameplay)) << "the archive is gone";

	PullPlug();
	EXPECT_TRUE(AssetBundleGamePlay::CheckEnoughFileGameplay(5));
	EXPECT_EQ(InstalledVersions::GetFileVersion("BundleRes5"), BUILT_IN + 1);
}

TEST_F(DownloadTest, WhatGoesWrongLeavesTheOldContent) {
	FileConfigure file = MakeEntry("Restaurant_5.zip", BUILT_IN + 1, true);
	file.clear_path = "RuntimeData/Restaurant/Restaurant_5";
	server.On("/Restaurant_5.zip", {.body = MakeTestArchive(MakeRestaurant(5, "old"))});
	ASSERT_EQ(Fetch("BundleRes5", file), "done");
	const Contents before = Installed();
	file.version++;

	const std::string good = MakeTestArchive(MakeRestaurant(5, "new"));
	const std::pair<const char*, TestReply> cases[] = {
		{"cut off", {.body = good, .cutAfter = 300}},
		{"shorter than stated", {.body = good, .length = int64_t(good.size()) + 10}},
		{"longer than stated", {.body = good, .length = 200}},
		{"an error page", TestReply::Page(500)},
		{"an error page that looks fine", TestReply::Page(200)},
		{"gone", {.status = 404}},
		{"a way out of the web", TestReply::Redirect("file:///etc/passwd")},
		{"a circle", TestReply::Redirect("/Restaurant_5.zip")},
		{"nothing", {}},
		{"a broken archive", {.body = good.substr(0, good.size() / 2)}},
		{"members that climb out", {.body = MakeTestArchive({{"Restaurant_5/a", "1"}, {"../../../climbed", "1"}})}},
		{"members that climb beside it", {.body = MakeTestArchive({{"../../preferences.db", "1"}})}},
	};
	for (const auto& [what, reply] : cases) {
		SCOPED_TRACE(what);
		server.On("/Restaurant_5.zip", reply);
		EXPECT_EQ(Fetch("BundleRes5", file), "failed");
		EXPECT_EQ(Installed(), before);
		EXPECT_EQ(InstalledVersions::GetFileVersion("BundleRes5"), BUILT_IN + 1);
	}
	server.On("/Restaurant_5.zip", {.body = good});
	EXPECT_EQ(Fetch("BundleRes5", file), "done");
	EXPECT_EQ(Installed().rbegin()->second, "new");
}

TEST_F(DownloadTest, NoEntryReachesWhatIsNotItsOwn) {
	Preferences::Open(Files::Data());
	Device::GetId();
	Write("data/RuntimeData/Restaurant/Restaurant_1/menu", "soup");
	Write("beside", "mine");
	Preferences::Save();
	Contents before = Installed();
	server.On("/a.zip", {.body = MakeTestArchive({{"a/b", "1"}})});
	server.On("/a.json", {.body = "{}"});

	struct Case {
		std::string folder, name, clear;
	};
	std::vector<Case> cases = {
		{"..", "a.json"}, {"/tmp", "a.json"}, {"a/../..", "a.json"}, {"a", "../../beside"}, {"a", "b/c.json"}, {"", ""}, {"", "."}, {"a", ".."},
		{"link", "beside"},
		{"a", "a.zip", "."}, {"a", "a.zip", "./"}, {"a", "a.zip", ".."}, {"a", "a.zip", "/"}, {"a", "a.zip", "link"}, {"a", "a.zip", "preferences.db"},
		{"", "a.zip", ""}, // unpacked there, it would take the place of everything
	};
	symlink(std::string(folder).c_str(), (folder / "data/link").c_str());
	for (const std::string& own : Files::ListFiles(Files::Data())) {
		cases.push_back({"", own});
	}
	ASSERT_GT(cases.size(), 17u);
	for (const Case& now : cases) {
		SCOPED_TRACE(now.folder + " " + now.name + " " + now.clear);
		bool isZip = now.name == "a.zip";
		FileConfigure file{.name_file = now.name, .path_download = server.Url(isZip ? "/a.zip" : "/a.json"), .version = BUILT_IN + 1, .save_path = now.folder, .is_zip = isZip, .clear_path = now.clear};
		if (!isZip || !now.clear.empty()) {
			EXPECT_EQ(Fetch("odd", file), "failed");
			EXPECT_EQ(InstalledVersions::GetDownloadedVersion("odd"), 0);
		}
		EXPECT_EQ(Installed(), before);
		EXPECT_EQ(Files::ReadText(folder / "beside"), "mine");
	}
	for (const char* own : DownloadPaths::OWN_FILES) {
		SCOPED_TRACE(own);
		server.On("/b.zip", {.body = MakeTestArchive({{std::string(own) + "-journal/x", "1"}})});
		FileConfigure file{.name_file = "b.zip", .path_download = server.Url("/b.zip"), .version = BUILT_IN + 1, .is_zip = 1};
		EXPECT_EQ(Fetch("odd", file), "failed") << "its only folder could take that place";
		EXPECT_EQ(Installed(), before);
	}
	for (const char* address : {"file:///etc/passwd", "ftp://127.0.0.1/a.json", "", "a.json"}) {
		EXPECT_EQ(Fetch("odd", {.name_file = "a.json", .path_download = address, .save_path = "a"}), "failed") << address;
	}
	EXPECT_EQ(Installed(), before);
}

TEST_F(DownloadTest, GoesOnAfterAPulledPlug) {
	FileConfigure file = MakeEntry("table.bundle", BUILT_IN + 1, false);
	Write("data/RuntimeData/Restaurant/table.bundle", "old");
	std::string body(400000, 'n');
	server.On("/table.bundle", {.body = body, .version = "\"1\"", .pause = 0.2});
	auto files = std::make_shared<FileConfigures>();
	(*files)["table"] = file;
	float part = 0;
	controller->OnDownloadListFile(files, {}, [&](float progress) { part = progress; });
	ASSERT_TRUE(StepUntil([&] { return part > 0.3f; }));
	ASSERT_LT(part, 1);

	PullPlug();
	server.On("/table.bundle", {.body = body, .version = "\"1\""});
	EXPECT_EQ(Files::ReadBytes(folder / "data/RuntimeData/Restaurant/table.bundle"), "old");
	EXPECT_EQ(InstalledVersions::GetDownloadedVersion("table"), 0);
	EXPECT_EQ(Fetch("table", file), "done");
	EXPECT_EQ(Installed(), (Contents{{"RuntimeData/Restaurant/table.bundle", body}}));
	EXPECT_TRUE(server.Requests().back().headers.contains("range")) << "it began again";
}

TEST_F(DownloadTest, AListGoesOnPastWhatCannotBeHad) {
	auto files = std::make_shared<FileConfigures>();
	(*files)["first"] = MakeEntry("first.json", BUILT_IN + 1, false);
	(*files)["second"] = MakeEntry("second.json", BUILT_IN + 1, false);
	(*files)["third"] = MakeEntry("third.zip", BUILT_IN + 1, true);
	(*files)["fourth"] = MakeEntry("fourth.zip", BUILT_IN + 1, true);
	server.On("/first.json", {.body = "{}"});
	server.On("/second.json", {.body = "<html>"});
	server.On("/third.zip", {.body = "no archive"});
	server.On("/fourth.zip", {.body = MakeTestArchive({{"fourth/a", "1"}})});
	std::vector<float> shown;
	std::vector<int> counted;
	int ends = 0;
	controller->OnDownloadListFile(files, [&] { ends++; }, [&](float progress) { shown.push_back(progress); }, {}, {}, [&](int count) { counted.push_back(count); });
	ASSERT_TRUE(StepUntil([&] { return ends > 0; }));
	Step(5);
	EXPECT_EQ(ends, 1);
	EXPECT_TRUE(files->empty());
	EXPECT_EQ(shown.back(), 1);
	EXPECT_TRUE(std::is_sorted(shown.begin(), shown.end()));
	EXPECT_EQ(counted.back(), 4);
	EXPECT_EQ(InstalledVersions::GetDownloadedVersion("first"), BUILT_IN + 1);
	EXPECT_EQ(InstalledVersions::GetDownloadedVersion("second"), 0);
	EXPECT_EQ(InstalledVersions::GetDownloadedVersion("third"), 0);
	EXPECT_EQ(InstalledVersions::GetDownloadedVersion("fourth"), BUILT_IN + 1);
	EXPECT_TRUE(Scenes::FindComponents<DownloadTrigger>(Search::All).empty());
}

TEST_F(DownloadTest, TwoJobsShareOneDownload) {
	server.On("/a.zip", {.body = MakeTestArchive({{"a/b", "1"}}), .delay = 0.05});
	auto files = std::make_shared<FileConfigures>();
	(*files)["a"] = MakeEntry("a.zip", BUILT_IN + 1, true);
	int ends = 0;
	controller->OnDownloadListFile(files, [&] { ends++; });
	controller->OnDownloadListFile(files, [&] { ends++; });
	EXPECT_EQ(Fetch("a", (*files)["a"]), "done");
	EXPECT_TRUE(StepUntil([&] { return ends == 2; }));
	EXPECT_EQ(server.Requests().size(), 1u);
}

TEST_F(DownloadTest, WaitsForWhatTheGameNeeds) {
	Node* scene = Template::Read(R"(DownloadData +SceneDownloadData popInternet=@popup
	popup active=false +PopupRequireInternet
		btnRetry +Button
)", "test");
	Node* copy = scene->Clone();
	Template::Discard(scene);
	Node* popup = copy->Find("popup");
	auto Retry = [&] { popup->Find("btnRetry")->Get<Button>()->Click(); };

	auto files = std::make_shared<FileConfigures>();
	(*files)["other"] = MakeEntry("other.json", BUILT_IN + 1, false);
	(*files)["needed"] = MakeEntry("needed.json", BUILT_IN + 2, false);
	(*files)["needed"].require_version = BUILT_IN + 1;
	server.On("/needed.json", TestReply::Page(500));
	int ends = 0;
	Device::SetAnswer("HasNetwork", false);
	controller->OnCreateDownloadTrigger()->typeDownload = TypeDownload::DownloadList; // another job, which needs nothing
	controller->OnDownloadListFile(files, [&] { ends++; });
	Step(3);
	EXPECT_TRUE(popup->IsActive());
	EXPECT_EQ(files->size(), 1u) << "the other one waits for the next start";
	EXPECT_EQ(server.Requests().size(), 0u);

	Retry();
	EXPECT_FALSE(popup->IsActive());
	Step(50);
	EXPECT_FALSE(popup->IsActive());
	Step(15);
	EXPECT_TRUE(popup->IsActive()) << "still offline";

	Device::SetAnswer("HasNetwork", true);
	Retry();
	EXPECT_TRUE(StepUntil([&] { return popup->IsActive(); })) << "the server refused";
	EXPECT_EQ(ends, 0);
	server.On("/needed.json", {.body = "{}"});
	Retry();
	EXPECT_TRUE(StepUntil([&] { return ends > 0; }));
	EXPECT_EQ(InstalledVersions::GetDownloadedVersion("needed"), BUILT_IN + 2);
}

TEST_F(DownloadTest, TheStartWaitsForASilentServerOnceAndNotForLong) {
	Scenes::Create("DownloadData");
	Scenes::SetActive("DownloadData");
	auto files = std::make_shared<FileConfigures>();
	for (const char* name : {"silent", "other", "needed"}) {
		(*files)[name] = MakeEntry(std::string(name) + ".json", BUILT_IN + 2, false);
		server.On("/" + std::string(name) + ".json", {.body = "{}", .delay = name == std::string("silent") ? 5. : 0});
	}
	(*files)["needed"].require_version = BUILT_IN + 1;
	bool isOver = false;
	controller->OnDownloadListFile(files, [&] { isOver = true; });
	EXPECT_TRUE(StepUntil([&] { return isOver; }));
	EXPECT_EQ(InstalledVersions::GetDownloadedVersion("silent"), 0);
	EXPECT_EQ(InstalledVersions::GetDownloadedVersion("other"), 0) << "it can wait for the next start";
	EXPECT_EQ(InstalledVersions::GetDownloadedVersion("needed"), BUILT_IN + 2);
	EXPECT_EQ(server.Requests().size(), 2u);
}

TEST_F(DownloadTest, OfflineASingleFileFailsAtOnce) {
	Device::SetAnswer("HasNetwork", false);
	int ends = 0;
	auto files = std::make_shared<FileConfigures>();
	(*files)["a"] = MakeEntry("a.json", 1, false);
	controller->OnDownloadSingleFile(files, {}, {}, [&] { ends++; }, "a");
	EXPECT_EQ(ends, 1);
	Step(3);
	EXPECT_EQ(server.Requests().size(), 0u);
	EXPECT_TRUE(Scenes::FindComponents<DownloadTrigger>(Search::All).empty());
}

// Archives that came with the game, in version BUILT_IN + 5.
class OwnArchiveTest : public DownloadTest {
protected:
	void SetUp() override {
		DownloadTest::SetUp();
		Write("content/downloads/Restaurant_5.zip", MakeTestArchive(MakeRestaurant(5, "own")));
		own = {.name_file = "Restaurant_5.zip", .path_download = "Restaurant_5.zip", .version = BUILT_IN + 5, .save_path = "RuntimeData/Restaurant", .is_zip = 1};
		Write("content/resources/FileConfigsV2/table_bundle_gameplay.json", ToJson(FileConfigures{{"BundleRes5", own}}));
	}
	// The table of a server that has this version of it.
	void ReadServerTable(int version) {
		FileConfigure file = own;
		file.version = version;
		file.path_download = server.Url("/Restaurant_5.zip");
		Write("data/GameConfigure/table_bundle_gameplay.json", ToJson(FileConfigures{{"BundleRes5", file}}));
		TableBundleGamePlay::LoadCfg(folder / "data/GameConfigure");
	}
	std::string GetInstalled() {
		const std::string part = "RuntimeData/Restaurant/Restaurant_5/part_9";
		return Installed()[part] + " " + std::to_string(InstalledVersions::GetDownloadedVersion("BundleRes5") - BUILT_IN);
	}

	FileConfigure own;
};

TEST_F(OwnArchiveTest, NeedsNoNetworkAndLeadsToNoOtherFile) {
	const std::string diary = folder / "diary.zip";
	Files::Write(diary, MakeTestArchive(MakeRestaurant(5, "secret")));
	symlink(diary.c_str(), (folder / "content/downloads/link.zip").c_str());
	for (const std::string& address : {diary, std::string("../../diary.zip"), std::string("link.zip"), std::string("."), std::string(), "file:" + diary, "file://" + diary,
			 "FILE://" + diary, "jar:file://" + diary, "://" + diary}) {
		FileConfigure file = own;
		file.path_download = address;
		EXPECT_EQ(Fetch("BundleRes5", file), "failed") << address;
		EXPECT_TRUE(Installed().empty()) << address;
	}
	Device::SetAnswer("HasNetwork", false);
	EXPECT_EQ(Fetch("BundleRes5", own), "done");
	EXPECT_EQ(GetInstalled(), "own 5");
}

TEST_F(OwnArchiveTest, AServerReplacesOnlyWhatItHasNewer) {
	const auto& archives = AssetBundleGamePlay::ListBundleGamePlay;
	for (int version : {0, BUILT_IN + 4, BUILT_IN + 5}) {
		ReadServerTable(version);
		EXPECT_EQ(archives.at("BundleRes5").path_download, "Restaurant_5.zip") << version;
		DownloadDefine::ListFileConfigure = {{"BundleRes5", {.version = version}}};
		EXPECT_FALSE(DownloadDefine::IsNeedDownload()) << version;
	}
	ReadServerTable(BUILT_IN + 6);
	EXPECT_EQ(archives.at("BundleRes5").path_download, server.Url("/Restaurant_5.zip"));

	// That server is gone, or what it has is broken.
	const std::string newer = MakeTestArchive(MakeRestaurant(5, "newer"));
	for (const TestReply& reply : {TestReply::Page(404), TestReply{.body = newer.substr(0, 300)}}) {
		SetDownloaded("BundleRes5", 0);
		server.On("/Restaurant_5.zip", reply);
		EXPECT_EQ(Fetch("BundleRes5", archives.at("BundleRes5")), "done");
		EXPECT_EQ(GetInstalled(), "own 5");
		EXPECT_EQ(Fetch("BundleRes5", archives.at("BundleRes5")), "failed") << "the same isn't unpacked again";
	}
	SetDownloaded("BundleRes5", 0);
	Device::SetAnswer("HasNetwork", false);
	EXPECT_EQ(Fetch("BundleRes5", archives.at("BundleRes5")), "done") << "nobody can be asked for the newer one";
	EXPECT_EQ(GetInstalled(), "own 5");
	Device::SetAnswer("HasNetwork", true);
	server.On("/Restaurant_5.zip", {.body = newer});
	EXPECT_EQ(Fetch("BundleRes5", archives.at("BundleRes5")), "done");
	EXPECT_EQ(GetInstalled(), "newer 6");
}

TEST_F(OwnArchiveTest, ANewerGameBringsItsRestaurantsUpToDateOffline) {
	SetDownloaded("BundleRes5", BUILT_IN + 4);
	TableBundleGamePlay::LoadLocalCfg();
	Device::SetAnswer("HasNetwork", false);
	controller->isServerSilent = true;
	AssetBundleGamePlay::UpdateInBackground();
	EXPECT_TRUE(StepUntil([] { return InstalledVersions::GetDownloadedVersion("BundleRes5") == BUILT_IN + 5; }));
	EXPECT_EQ(GetInstalled(), "own 5");
	EXPECT_TRUE(controller->isServerSilent) << "nobody has asked it";
}
