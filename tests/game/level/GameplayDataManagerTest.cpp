#include "tests/game/level/LevelContent.h"

#include "game/data/APILevelSupport.h"
#include "game/tools/TovixCheatManager.h"

using namespace Gameplay;

class LevelFiles : public LevelContent {
protected:
	void SetUp() override {
		LevelContent::SetUp();
		Write(Restaurant("DataFile"), R"({"dbVersion": "db5", "unknown": 1, "levels": [
			{"classes": [{"GamePlay": {"WINSCORE": 60, "numCus": 7}, "menu": {"idsListDatas": [3, 0, 2]}}, {"gameplay": {"winScore": 90}, "menu": {"idsListDatas": [1]}}]},
			{"classes": [{"gameplay": {"winScore": 70}, "menu": {"idsListDatas": [4], "numOT3": 1}}]}],
			"levels_replay": [{"classes": [{"gameplay": {"winScore": 600}, "menu": {"idsListDatas": [9]}}]}]})");
	}

	static int WinScore(const GameplayDataRow* row) { return row ? row->winScore : -1; }
	static std::string ErrorOf(const std::function<void()>& call) {
		try {
			call();
		} catch (const std::exception& error) {
			return error.what();
		}
		return "none";
	}
};

TEST_F(LevelFiles, FindsStagesAndTheirDefaults) {
	struct Case {
		int level, stage, winScore, replayScore, customers;
	};
	const Case cases[] = {{1, 1, 60, 600, 5}, {1, 2, 90, -1, 1}, {2, 1, 70, -1, 4}, {2, 2, -1, -1, -1}, {3, 1, -1, -1, -1}, {0, 1, -1, -1, -1}, {1, 0, -1, -1, -1}};
	for (const Case& one : cases) {
		SCOPED_TRACE(Format("level {0}, stage {1}", one.level, one.stage));
		EXPECT_EQ(WinScore(levels->GetGameplayData(1, one.level, one.stage)), one.winScore);
		EXPECT_EQ(WinScore(levels->GetGameplayDataReplay(1, one.level, one.stage)), one.replayScore);
		EXPECT_EQ(levels->GetCustomerNumber(1, one.level, one.stage), one.customers);
	}
	const GameplayDataRow* row = levels->GetGameplayData(1, 1, 1);
	EXPECT_EQ(row->refillOrder, -1);
	EXPECT_EQ(row->timeInit, -1);
	EXPECT_EQ(levels->GetMenuDataRow(1, 1, 1)->numOT3, -2);
	EXPECT_EQ(levels->GetMenuDataRow(1, 2, 1)->numOT3, 1);
}

TEST_F(LevelFiles, IsReadOnceAndAgainAfterItWasForgotten) {
	EXPECT_EQ(levels->GetGamePlayDBVersion(), "");
	levels->CheckAndLoad(1);
	EXPECT_EQ(levels->GetGamePlayDBVersion(), "db5");
	Write(Restaurant("DataFile"), R"({"dbVersion": "db6", "levels": []})");
	Write(Restaurant("DataFileVersion"), R"({"dbVersion": "v7"})");
	levels->CheckAndLoad(1);
	EXPECT_EQ(levels->GetGamePlayDBVersion(), "db5");
	GameplayDataManager::ClearStuffCache(1);
	levels->CheckAndLoad(1);
	EXPECT_EQ(levels->GetGamePlayDBVersion(), "v7");
	Write(Restaurant("DataFileVersion"), "oops");
	levels->Dispose(-1);
	levels->CheckAndLoad(1);
	EXPECT_EQ(levels->GetGamePlayDBVersion(), "db6");
	EXPECT_EQ(log.Count("error parse data file version : "), 1u);
}

// The map looks at levels long before one is played. A kitchen of two editions wouldn't open.
TEST_F(LevelFiles, IsReadAnewOnceTheRestaurantWasReplaced) {
	Write(Restaurant("GameplayConfigs"), R"({"hasMenu": true})");
	EXPECT_EQ(WinScore(levels->GetGameplayData(1, 1, 1)), 60);
	EXPECT_TRUE(ConfigsManager::Instance()->GetRestConfig(1).hasMenu);
	Write(Restaurant("GameplayConfigs"), R"({"hasMenu": false})");
	Write(Restaurant("DataFile"), R"({"levels": [{"classes": [{"gameplay": {"winScore": 61}}]}]})");

	GameplayManager::CurrentRestaurant = 2; // where the player is just looking
	AssetBundleGamePlay::ListBundleGamePlay = {{"BundleRes1", {}}, {"BundleRes2", {}}};
	AssetBundleSupport::SetNeedReloadAllData();
	AssetBundleSupport::ReloadAllDataAfterDownloadInBG();
	EXPECT_FALSE(AssetBundleSupport::needReloadAllData);
	EXPECT_EQ(WinScore(levels->GetGameplayData(1, 1, 1)), 61);
	EXPECT_FALSE(ConfigsManager::Instance()->GetRestConfig(1).hasMenu);
}

TEST_F(LevelFiles, ComesFromTheDownloadedFolderOnceTheRestaurantWasDownloaded) {
	SetDownloaded(AssetBundleGamePlay::GetRestaurantBundleName(1), 8);
	const std::string file = "RuntimeData/Downloaded/Restaurant/Restaurant_1/";
	EXPECT_NE(ErrorOf([&] { levels->CheckAndLoad(1); }).find("File not found: " + (folder / "data/" + file) + "GameplayConfigs.json"), std::string::npos);
	Write("data/" + file + "GameplayConfigs.json", "{}");
	EXPECT_NE(ErrorOf([&] { levels->CheckAndLoad(1); }).find("GameplayDataManager - File not found: " + (folder / "data/" + file) + "DataFile.json"), std::string::npos);
	Write("data/" + file + "DataFile.json", R"({"levels": [{"classes": [{"gameplay": {"winScore": 5}}]}]})");
	EXPECT_EQ(WinScore(levels->GetGameplayData(1, 1, 1)), 5);
}

TEST_F(LevelFiles, TellsWhichFileIsWrong) {
	EXPECT_NE(ErrorOf([&] { levels->CheckAndLoad(0); }).find("Param: 0"), std::string::npos);
	Write(Restaurant("DataFile"), R"({"levels": 5})");
	EXPECT_NE(ErrorOf([&] { levels->CheckAndLoad(1); }).find("Load file error: RuntimeData/Downloaded/Restaurant/Restaurant_1/DataFile, error: "), std::string::npos);
	Play(1, 1, 0);
	EXPECT_NE(ErrorOf([&] { levels->CheckAndLoad(1); }).find("File not found (r): RuntimeData/Downloaded/Restaurant/Restaurant_1/DataFileEndless"), std::string::npos);
	Write(Restaurant("DataFileEndless"), R"({"rows": []})");
	EXPECT_NE(ErrorOf([&] { levels->CheckAndLoad(1); }).find("Load file error: "), std::string::npos);
}

TEST_F(LevelFiles, ChoosesTheRowsOfTheStageBeingPlayed) {
	Play(1, 1, 1);
	levels->OnSetupLevel();
	EXPECT_EQ(WinScore(levels->GetCurrentGameplayDataRow()), 60);
	EXPECT_EQ(levels->GetTotalCusCurrentLevel(), 7);

	// Played again, the level may have rows of its own; where there are none the usual ones hold.
	APILevelSupport::levelReplay = 61;
	APIItemMapSupport::GetConfigureMap({{.id_map = 1, .num_level = 60, .new_replay_db = 0}});
	levels->OnSetupLevel();
	EXPECT_EQ(WinScore(levels->GetCurrentGameplayDataRow()), 60);
	APIItemMapSupport::GetConfigureMap({{.id_map = 1, .num_level = 60, .new_replay_db = 1}});
	levels->OnSetupLevel();
	EXPECT_EQ(WinScore(levels->GetCurrentGameplayDataRow()), 600);
	EXPECT_EQ(levels->GetTotalCusCurrentLevel(), 9);
	Play(1, 2, 1);
	levels->OnSetupLevel();
	EXPECT_EQ(WinScore(levels->GetCurrentGameplayDataRow()), 70);

	// The row that somebody changed, with the stage's own menu.
	GameplayDataRow custom = *levels->GetGameplayData(1, 2, 1);
	custom.winScore = 1;
	levels->OnSetupLevel(true, &custom);
	EXPECT_EQ(WinScore(levels->GetCurrentGameplayDataRow()), 1);
	EXPECT_EQ(levels->GetTotalCusCurrentLevel(), 4);
	EXPECT_EQ(WinScore(levels->GetGameplayData(1, 2, 1)), 70);

	// The rows stay for the popups after the level, also when the restaurant goes.
	levels->Dispose(-1);
	EXPECT_EQ(WinScore(levels->GetCurrentGameplayDataRow()), 1);
	Play(1, 3, 1);
	EXPECT_NE(ErrorOf([&] { levels->OnSetupLevel(); }).find("Restaurant_1/DataFile | 3 | 1"), std::string::npos);
}

TEST_F(LevelFiles, GoesThroughTheStepsOfAnEndlessLevel) {
	Write(Restaurant("DataFileEndless"), R"({"rows": [{"gameplay": {"Goal": 100}}, {"gameplay": {"Goal": 250, "refillOrder": 40}}]})");
	Play(1, 1, 0);
	levels->OnSetupLevel();
	EXPECT_EQ(levels->GetCurrentGameplayDataRow(), nullptr);
	EXPECT_EQ(levels->GetCurrentGameplayDataRowEndless()->Goal, 100);
	EXPECT_EQ(levels->GetCurrentGameplayDataRowEndless()->RefillOrder, 100);
	EXPECT_EQ(levels->GetCurrentGameplayDataRowEndless()->DelayFirstCus, -1);
	EXPECT_TRUE(levels->HasNextEndlessLevel());
	for (int i = 0; i < 2; i++) {
		levels->OnSetupLevel(false);
		EXPECT_EQ(levels->GetCurrentGameplayDataRowEndless()->Goal, 250);
		EXPECT_EQ(GameplayManager::CurrentLevel, 2);
		EXPECT_FALSE(levels->HasNextEndlessLevel());
	}
	// The map's popups still find the other levels.
	EXPECT_EQ(WinScore(levels->GetGameplayData(1, 2, 1)), 70);
}

TEST_F(LevelFiles, TellsDevelopersOfStagesThatNobodyCanWin) {
	struct Case {
		GameplayDataRow row;
		const char* error;
	};
	// Goal code 1 is coins, 2 has a clock, 33 is likes. The stage has five orders.
	const Case cases[] = {
		{{.isFinish = 1}, "none"}, {{.isFinish = 2, .timeLevel = 60}, "none"}, {{.isFinish = 33, .winScore = 5}, "none"},
		{{.isFinish = 2}, "This is a level by time but the time is 0!"}, {{.isFinish = 1, .timeLevel = 60}, "This is NOT a level by time but the time is greather than 0!"},
		{{.isFinish = 33, .timeLevel = 60, .winScore = 6}, "Total cus of this level is 5, but the goal is 6!"},
	};
	for (const Case& one : cases) {
		EXPECT_EQ(ErrorOf([&] { levels->OnSetupLevel(true, &one.row); }), "none");
	}
	Node::Create("UICheat")->Add<TovixCheatManager>();
	for (const Case& one : cases) {
		EXPECT_EQ(ErrorOf([&] { levels->OnSetupLevel(true, &one.row); }), one.error);
	}
}
