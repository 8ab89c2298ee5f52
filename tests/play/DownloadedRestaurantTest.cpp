#include "engine/core/Scenes.h"
#include "engine/core/Time.h"
#include "engine/device/Device.h"
#include "engine/device/RemoteConfig.h"
#include "engine/play/ScriptPlayer.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "engine/values/Strings.h"
#include "game/data/AssetBundleGamePlay.h"
#include "game/data/AssetBundleSupport.h"
#include "game/data/DownloadController.h"
#include "game/data/DownloadDefine.h"
#include "game/data/DownloadPaths.h"
#include "game/data/SceneName.h"
#include "game/data/TableUpgrade.h"
#include "game/level/APIManager.h"
#include "game/level/GameplayManager.h"
#include "game/rounds/screens/LevelEntrance.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "tests/support/PlayGame.h"
#include "tests/support/TestArchive.h"
#include "tests/support/TestServer.h"
#include "tools/restaurant/Restaurant.h"

#include <gtest/gtest.h>

#include <chrono>
#include <filesystem>
#include <thread>

using Gameplay::GameplayManager;

namespace {
	constexpr int PLUG_PULLED = 7;
	constexpr int NEWER = AssetBundleSupport::DEFAULT_VERSION + 1000; // than what came with the game

	// The game's own clocks run ahead of whoever sends or unpacks something.
	bool IsBefore(std::chrono::steady_clock::time_point end) {
		return std::chrono::steady_clock::now() < end;
	}
	std::chrono::steady_clock::time_point InAMinute() {
		return std::chrono::steady_clock::now() + std::chrono::minutes(1);
	}

	// The whole game, with a server that offers the diner as the newest Noodle Garden.
	class DownloadedRestaurantTest : public testing::Test {
	protected:
		static void SetUpTestSuite() {
			ScriptPlayer::AddCommand("download", "", [](ScriptPlayer::Words) { return Download(); });
			ScriptPlayer::AddCommand("count", "", [](ScriptPlayer::Words) { return Count(); });
			ScriptPlayer::AddCommand("leave_map", "", [](ScriptPlayer::Words) { return LeaveMap(); });
			ScriptPlayer::AddCommand("pull_plug", "", [](ScriptPlayer::Words) { return PullPlug(); });
		}
		void SetUp() override {
			Files::SetData(folder / "data");
			served.clear();
			progress.clear();
		}
		void TearDown() override {
			Device::SetAnswer("HasNetwork", true);
			RemoteConfig::Set({});
			DownloadDefine::ClearListFileDownload();
			TableUpgrade::ClearDataForRest(5); // each test offers another one
		}

		// The archive. Its pictures are the diner's under other names.
		std::string Pack(const std::string& edition) {
			Files::DeleteFolder(folder / "art");
			std::string art = folder / "art";
			Files::MakeFolder(art);
			for (const char* atlas : {"atlas", "upgrade"}) {
				std::string old = Files::Content() + "/art/" + atlas + "1";
				std::string list = Files::ReadText(old + ".json");
				Files::Write(art + "/" + atlas + "5.json", Strings::Replace(list, std::string(atlas) + "1_", std::string(atlas) + "5_"));
				for (int page = 0; Files::Exists(old + "_" + std::to_string(page) + ".png"); page++) {
					std::string ending = "_" + std::to_string(page) + ".png";
					Files::Copy(old + ending, art + "/" + atlas + "5" + ending);
				}
			}
			Restaurant restaurant(5, art);
			std::string diner = std::filesystem::canonical(Files::Content() + "/resources").parent_path().string() + "/restaurants/1-diner";
			for (const std::string& file : Files::ListFiles(diner)) {
				restaurant.Read(diner + "/" + file);
			}
			Files::Write(folder / "edition.json", edition);
			restaurant.Read(folder / "edition.json");
			restaurant.WriteForDownload(folder / "packed");
			std::map<std::string, std::string> files;
			for (const std::string& file : Files::ListAllFiles(folder / "packed")) {
				files[file] = Files::ReadBytes(folder / ("packed/" + file));
			}
			return MakeTestArchive(files);
		}

		void Offer(int version, TestReply archive) {
			archive.version = std::to_string(version);
			server.On("/Restaurant_5.zip", archive);
			FileConfigures files = {{"BundleRes5", {.name_file = "Restaurant_5.zip", .path_download = server.Url("/Restaurant_5.zip"), .version = version,
				.save_path = "RuntimeData/Downloaded/Restaurant", .is_zip = 1, .rest_id = 5}}};
			server.On("/manifest.json", {.body = ToJson(files)});
			FileConfigure manifest = {.name_file = "manifest.json", .path_download = server.Url("/manifest.json"), .version = version, .save_path = "Manifest"};
			RemoteConfig::Set({{DownloadDefine::KEY_REMOTE_VALUE, ToJson(FileConfigures{{DownloadDefine::KEY_REMOTE_CONFIGURE, manifest}})}});
		}

		int Play(const GameScript& script) {
			const int result = PlayGame(script, {.data = folder / "data"});
			Files::SetData(folder / "data"); // a closed game has forgotten its folder, where it finds the next offer
			return result;
		}

		// As the start does it.
		static Routine Download() {
			Gameplay::APIManager::SetFinishedTutorial(TutorialEvent::None, 1, 1, 1, false); // the next start isn't the first one
			auto isOver = std::make_shared<bool>(false);
			Action<> end([isOver] { *isOver = true; });
			DownloadDefine::GetListFileToDownload([end] {
				DownloadController::Instance()->OnDownloadListFile(DownloadDefine::ListFileDownload, end, [](float part) {
					progress.push_back(part);
				});
			}, end);
			Time::scale = 0; // or the first level would be over before a busy computer has unpacked everything
			for (auto end = InAMinute(); !*isOver && IsBefore(end);) {
				std::this_thread::sleep_for(std::chrono::milliseconds(15)); // or the first level's guests would all leave meanwhile
				co_await NextFrame();
			}
			Time::scale = 1;
		}
		// As soon as a part of something has arrived.
		static Routine PullPlug() {
			std::string incoming = Files::Join(Files::Data(), DownloadPaths::INCOMING_FOLDER);
			for (auto end = InAMinute(); IsBefore(end);) {
				co_await NextFrame();
				std::vector<std::string> files = Files::FolderExists(incoming) ? Files::ListFiles(incoming) : std::vector<std::string>();
				if (!files.empty() && Files::Size(Files::Join(incoming, files[0])) > 100000) {
					_exit(PLUG_PULLED);
				}
			}
			throw Error("nothing arrives");
		}
		// Which offers the next level of the diner.
		static Routine LeaveMap() {
			for (auto end = InAMinute(); Scenes::GetActiveName() != SceneName::SCENE_MAP && IsBefore(end);) {
				co_await NextFrame();
			}
			co_await Seconds(3);
			PopupManager::HidePopupWindows(UIConstants::UILevelGoal);
			co_await Seconds(1);
		}
		// What was served in the level that is being played.
		static Routine Count() {
			served[GameplayManager::CurrentRestaurant] += GameplayManager::ServedFoodNumber;
			co_return;
		}

		TestFolder folder;
		TestServer server;
		static inline std::map<int, int> served; // dishes, by restaurant
		static inline std::vector<float> progress;
	};

	// A burger for the first guest.
	const std::string SERVE = "sleep 3\ntap BunTray\ntap MeatTray\nsleep 5.3\ntap Patty/Patty\nsleep 1\ntap \"Interaction Items/Burger/Burger\"\nsleep 2\ncount\nquit\n";
	const std::string PLAY = "taught\nlevel 1 1 5\n" + SERVE;
}

TEST_F(DownloadedRestaurantTest, IsPlayedWithoutARestartAndSurvivesAPulledPlug) {
	const int version = NEWER;
	const std::string edition = folder / "data/RuntimeData/Downloaded/Restaurant/Restaurant_5/edition.json";
	Offer(version, {.body = Pack("old")});
	EXPECT_EQ(Play("sleep 6\ndownload\n" + PLAY), 0);
	EXPECT_EQ(served[5], 1);
	ASSERT_FALSE(progress.empty());
	EXPECT_EQ(progress.back(), 1);

	// The start fetches a newer one by itself.
	const std::string archive = Pack("new");
	Offer(version + 1, {.body = archive, .pause = 1});
	EXPECT_EXIT(Play("pull_plug\n"), testing::ExitedWithCode(PLUG_PULLED), "");
	EXPECT_EQ(Files::ReadText(edition), "old");
	Device::SetAnswer("HasNetwork", false);
	EXPECT_EQ(Play("leave_map\n" + PLAY), 0);
	EXPECT_EQ(served[5], 2);

	Device::SetAnswer("HasNetwork", true);
	Offer(version + 1, {.body = archive});
	EXPECT_EQ(Play("leave_map\n" + PLAY), 0);
	EXPECT_EQ(served[5], 3);
	EXPECT_EQ(Files::ReadText(edition), "new");
	EXPECT_TRUE(server.Requests().back().headers.contains("range")) << "it begins again";
}

// What is left can be read, so that only the kitchen finds out, or even its first guest.
TEST_F(DownloadedRestaurantTest, IsFetchedAnewWhenItsLevelsDoNotOpen) {
	Offer(NEWER, {.body = Pack("old")});
	EXPECT_EQ(Play("sleep 6\ndownload\nquit\n"), 0);
	const std::string place = folder / "data/RuntimeData/Downloaded/Restaurant/Restaurant_5";
	for (auto [file, rest] : {std::pair{"Patty", "{"}, {"Dishes/Burger.txt", "Burger +LoadFoodSupport imgFood=[@Burger]\n"},
		{"Dishes/atlas5_0.png", ""}, {"Upgrades/upgrade5_0.png", ""}}) {
		served.clear();
		ASSERT_TRUE(Files::Exists(Files::Join(place, file)));
		Files::Delete(Files::Join(place, file));
		if (*rest) {
			Files::Write(Files::Join(place, file), rest);
		}
		auto enter = [] { LevelEntrance({.restaurant = 5, .level = 1, .stage = 1}).EnterFromMap(); };
		EXPECT_EQ(Play({"leave_map\ntaught", enter, "wait UIMsgBox/btnYes 30\ntap UIMsgBox/btnYes\nsleep 3\nlevel 1 1 1\n" + SERVE}), 0);
		EXPECT_EQ(served[1], 1) << "the diner opens all the same, without " << file;
		EXPECT_EQ(Play("leave_map\n" + PLAY), 0);
		EXPECT_EQ(served[5], 1) << file;
	}
}

// What the build packs for servers.
TEST_F(DownloadedRestaurantTest, TheNoodleGardenArrivesAndServesSoup) {
	Offer(NEWER, {.body = Files::ReadBytes(Files::Content() + "/../downloads/Restaurant_5.zip")});
	EXPECT_EQ(Play("taught\nsleep 6\ndownload\nlevel 1 1 5\nsleep 3\ntap NoodleTray\nsleep 5.5\ntap NoodlePot/NoodlePot\n"
		"sleep 1\ntap \"Interaction Items/Dish/Dish\"\nsleep 2\ncount\nquit\n"), 0);
	EXPECT_EQ(served[5], 1);
	EXPECT_TRUE(Files::Resource("RuntimeData/Downloaded/Restaurant/Restaurant_5/Restaurant").empty()) << "it lies in the game's own package";
}
