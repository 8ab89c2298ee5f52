#include "tests/game/data/DataStores.h"

#include "game/data/DataCurrency.h"
#include "game/data/DataUtils.h"
#include "game/quests/DataAchievement.h"

#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

TEST_F(DataStores, StoresAMissingValueOnlyWithADefault) {
	DataManagerBase& store = *model->store;
	EXPECT_EQ(store.GetInt("lvl"), 0);
	EXPECT_EQ(store.GetFloat("lvl"), 0);
	EXPECT_EQ(store.GetString("lvl"), "");
	EXPECT_FALSE(store.HasKey("lvl"));
	EXPECT_FALSE(Preferences::HasKey("store_i"));
	EXPECT_FALSE(DataSyncUtils::IsNeedSync());

	EXPECT_EQ(store.GetInt("lvl", 0), 0);
	EXPECT_EQ(store.GetFloat("speed", 2), 2);
	EXPECT_EQ(store.GetString("name", "Anna"), "Anna");
	EXPECT_EQ(store.GetInt("lvl", 7), 0) << "it is there now";
	EXPECT_EQ(Preferences::GetString("store_i"), R"({"lvl":0})");
	EXPECT_EQ(Preferences::GetString("store_f"), R"({"speed":2.0})");
	EXPECT_EQ(Preferences::GetString("store_s"), R"({"name":"Anna"})");
	EXPECT_EQ(Journal("store_i"), R"({"ch":{"lvl":0}})");
	EXPECT_EQ(Journal("store_f"), R"({"ch":{"speed":2.0}})");
	EXPECT_EQ(Journal("store_s"), R"({"ch":{"name":"Anna"}})");
}

TEST_F(DataStores, KeepsValuesAcrossARestart) {
	const std::string odd = "\"caf\xC3\xA9\" \\ \n\t\x01 \xFF {}";
	model->common->SetInt("least", -2147483647 - 1);
	model->common->SetFloat("tenth", 0.1f);
	model->common->SetFloat("huge", 1e20f);
	model->common->SetString(odd, odd);
	model->common->SetInt("gone", 1);
	model->common->SetString("gone", "1");
	model->common->Delete("gone");
	DataManager::Get<DataAchievement>()->SaveRecord(7, {.Id = 7, .Score = 120});
	DataManager::Get<DataAchievement>()->SaveRecord(8, {.Id = 8});
	DataManager::Get<DataAchievement>()->DeleteRecord(8);
	Restart();
	EXPECT_EQ(model->common->GetInt("least"), -2147483647 - 1);
	EXPECT_EQ(model->common->GetFloat("tenth"), 0.1f);
	EXPECT_EQ(model->common->GetFloat("huge"), 1e20f);
	EXPECT_EQ(model->common->GetString(odd), odd);
	EXPECT_FALSE(model->common->HasKey("gone"));
	EXPECT_EQ(Preferences::GetString("achi"), R"({"7":{"id":7,"sc":120,"st":0,"cs":0,"rm":0}})");
	EXPECT_EQ(DataManager::Get<DataAchievement>()->FindRecord(7)->Score, 120);
	EXPECT_EQ(DataManager::Get<DataAchievement>()->FindRecord(8), nullptr);
}

TEST_F(DataStores, DeletesAKeyInEveryDocumentAndTellsTheCloud) {
	model->store->SetInt("pack", 1);
	model->store->SetString("pack", "big");
	model->store->Delete("pack");
	model->store->Delete("nothing");
	EXPECT_EQ(Journal("store_i"), R"({"ch":{},"del":["pack"]})");
	EXPECT_EQ(Journal("store_s"), R"({"ch":{},"del":["pack"]})");
	EXPECT_EQ(Journal("store_f"), "");
	EXPECT_EQ(Preferences::GetString("store_i"), "{}");

	model->store->SetInt("pack", 1);
	DataSyncUtils::ClearSyncDatas();
	model->store->DeleteAll();
	EXPECT_FALSE(model->store->HasKey("pack"));
	EXPECT_EQ(Preferences::GetString("store_i", "missing"), "");
	EXPECT_FALSE(DataSyncUtils::IsNeedSync());
}

TEST_F(DataStores, CopiesADamagedDocumentBeforeItIsReplaced) {
	const std::vector<std::string> damaged = {R"({"pg":500,"ht")", R"([500])", R"({"pg":"many"})", R"({"pg":3000000000})"};
	for (const std::string& text : damaged) {
		SCOPED_TRACE(text);
		size_t errors = log.Count();
		Preferences::SetString("cr_i", text);
		Restart();
		EXPECT_EQ(DataManager::GetDataCurrency()->GetInt("pg"), 0);
		EXPECT_EQ(DataManager::GetDataCurrency()->GetInt("pg"), 0);
		EXPECT_EQ(log.Count(), errors + 1);
		Restart();
		DataManager::GetDataCurrency()->SetInt("pg", 3); // read a second time before anything was written
		EXPECT_EQ(Preferences::GetString("cr_i"), R"({"pg":3})");
	}
	Restart();
	EXPECT_EQ(DataManager::GetDataCurrency()->GetInt("pg"), 3);
	for (size_t i = 0; i < damaged.size(); i++) {
		EXPECT_EQ(Preferences::GetString("cr_i_damaged" + std::to_string(i + 1)), damaged[i]);
	}

	Preferences::SetString("achi", "{\"7\":");
	DataManager::Get<DataAchievement>()->LoadAllDatas();
	DataManager::Get<DataAchievement>()->SaveRecord(1, {.Id = 1});
	EXPECT_EQ(Preferences::GetString("achi_damaged1"), "{\"7\":");
}

TEST_F(DataStores, LooksAtAnotherSaveWithoutATrace) {
	DataManager::GetDataCurrency()->SetInt("pg", 30);
	DataSyncUtils::ClearSyncDatas();
	DataCurrency server;
	server.isOnlyInMemory = true;
	server.LoadAllDatas(R"({"pg":500})");
	EXPECT_EQ(server.GetGems(), 500);
	EXPECT_EQ(server.GetHeart(), 5);
	server.SetString("name", "Anna");
	server.Delete("pg");
	server.DeleteAll();
	EXPECT_FALSE(server.HasKey("ht"));
	EXPECT_FALSE(DataSyncUtils::IsNeedSync());
	EXPECT_EQ(Preferences::GetString("cr_i"), R"({"pg":30})");
	EXPECT_FALSE(Preferences::HasKey("cr_s"));
}

TEST_F(DataStores, LosesOnlyTheLastFrameWhenTheAppIsKilled) {
	DataManager::GetDataCurrency()->SetInt("pg", 10);
	DataSyncUtils::ClearSyncDatas();
	Scenes::Clear();
	Preferences::Close();

	pid_t game = fork();
	if (game == 0) {
		Preferences::Open(folder);
		Start();
		DataManager::GetDataCurrency()->SetInt("pg", 12);
		manager->SetLevelStage(1, 4, 2);
		Preferences::Commit(); // a frame ends
		DataManager::GetDataCurrency()->SetInt("pg", 99);
		raise(SIGKILL);
	}
	int status = 0;
	waitpid(game, &status, 0);
	ASSERT_TRUE(WIFSIGNALED(status));

	Preferences::Open(folder);
	Start();
	EXPECT_EQ(DataManager::GetDataCurrency()->GetInt("pg"), 12);
	EXPECT_EQ(manager->GetLevelStage(1, 4), 2);
	EXPECT_EQ(DataUtils::GetInt("SyncAllDatas"), 1) << "the server hasn't heard of it";
	EXPECT_EQ(log.Count(), 0u);
}
