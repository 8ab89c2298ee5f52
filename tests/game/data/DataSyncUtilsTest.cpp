#include "tests/game/data/DataStores.h"

#include "game/data/DataCurrency.h"
#include "game/data/DataDecorate.h"
#include "game/data/DataRestaurant.h"
#include "game/data/DataUpgrade.h"
#include "game/data/DataUtils.h"
#include "game/seasons/DataEventCollection.h"
#include "game/seasons/DataEventFood.h"
#include "game/social/DataAppRequest.h"
#include "game/spare/DataDailyTask.h"

TEST_F(DataStores, JournalsTheLastStateOfEachValue) {
	DataManagerBase& store = *DataManager::GetDataCurrency();
	store.SetInt("pg", 10);
	store.SetInt("ht", 5);
	store.SetInt("pg", 12);
	store.SetString("name", "a \"b\"");
	store.SetFloat("money", 5);
	EXPECT_EQ(DataSyncUtils::ToJsonLite(),
		R"({"cr_i":"{\"ch\":{\"pg\":12,\"ht\":5}}","cr_s":"{\"ch\":{\"name\":\"a \\\"b\\\"\"}}","cr_f":"{\"ch\":{\"money\":5.0}}"})");

	store.Delete("pg");
	store.Delete("ht");
	EXPECT_EQ(Journal("cr_i"), R"({"ch":{},"del":["pg","ht"]})");
	store.SetInt("pg", 1);
	EXPECT_EQ(Journal("cr_i"), R"({"ch":{"pg":1},"del":["ht"]})");

	DataSyncUtils::ClearSyncDatas();
	EXPECT_FALSE(DataSyncUtils::IsNeedSync());
	EXPECT_EQ(DataSyncUtils::ToJsonLite(), "{}");
	store.Delete("pg");
	store.SetInt("pg", 2);
	EXPECT_EQ(Journal("cr_i"), R"({"del":[],"ch":{"pg":2}})") << "in the order in which they came";
}

TEST_F(DataStores, JournalsNothingThatBelongsToThisDevice) {
	EXPECT_GE(DataSyncUtils::dictIgnoredKey.size(), 45u) << "new features add theirs";
	model->downloadKey->SetInt("BundleRes3", 7);
	model->common->SetString("country", "VN");
	DataManager::Get<DataDailyTask>()->SetInt("ide", 1);
	DataManager::Get<DataDailyTask>()->AddScore(3, 2);
	DataManager::Get<DataDailyTask>()->SetClaim(3, 1);
	DataManager::Get<DataAppRequest>()->SaveRecord("anna", {.id = "anna"});
	EXPECT_FALSE(DataSyncUtils::IsNeedSync()) << DataSyncUtils::ToJsonLite();
	EXPECT_EQ(Preferences::GetString("daily_task_data"), R"({"3":{"Id":3,"Score":2,"IsClaim":1,"Recoment":0}})");
	DataManager::Get<DataDailyTask>()->ClearAllData();
	EXPECT_EQ(Preferences::GetString("daily_task_data") + std::to_string(DataManager::Get<DataDailyTask>()->GetDailyData(3).Score), "0");
}

TEST_F(DataStores, PutsEveryDocumentIntoTheFullSnapshot) {
	DataManager::GetDataCurrency()->SetInt("pg", 12);
	DataManager::Get<DataEventCollection>()->SaveRecord(1, {.eventId = 1});
	DataManager::Get<DataEventFood>()->SaveRecord(1, {.event_id = 1, .level = 2});
	manager->GetDataRes(2)->SetCoins(40);
	manager->GetDataRes(2)->dataUpgrade->SaveUpgradeData({7, 3});
	manager->GetDataRes(2)->dataDecorate->SaveRecord(3, {.id = 3, .use = 1});
	manager->SetLevelStage(5, 1, 2);
	Json snapshot = Json::Parse(DataSyncUtils::ToJson());

	std::string keys;
	for (const Json::Member& member : snapshot.Members()) {
		keys += member.name + " ";
		EXPECT_EQ(member.value.Size(), 1u) << member.name;
		EXPECT_TRUE(member.value["ch"].IsText()) << member.name;
	}
	EXPECT_EQ(keys,
		"common_i common_s common_f happiness_i happiness_s happiness_f store_i store_s store_f starter_pack_i starter_pack_s starter_pack_f "
		"tutorial_i tutorial_s tutorial_f unl_state_i unl_state_s unl_state_f "
		"achi achi_i achi_s achi_f cr_i cr_s cr_f daily_bonus_i daily_bonus_s daily_bonus_f "
		"dl_quest dl_quest_i dl_quest_s dl_quest_f evt_collect evt_collect_i evt_collect_s evt_collect_f "
		"evt_food evt_food_i evt_food_s evt_food_f "
		"res1_i res1_f res1_s upgr_res1 decor_res1 lvlstg_res1_i lvlstg_res1_f lvlstg_res1_s "
		"res2_i res2_f res2_s upgr_res2 decor_res2 lvlstg_res2_i lvlstg_res2_f lvlstg_res2_s "
		"res5_i res5_f res5_s upgr_res5 decor_res5 lvlstg_res5_i lvlstg_res5_f lvlstg_res5_s ");
	EXPECT_EQ(snapshot["cr_i"]["ch"].Text(), R"({"pg":12})");
	EXPECT_EQ(snapshot["evt_collect"]["ch"].Text(), R"({"1":{"data":[],"eventId":1}})");
	EXPECT_EQ(snapshot["evt_food"]["ch"].Text(), R"({"1":{"event_id":1,"level":2,"atp":0,"clg":[],"ulc":[]}})");
	EXPECT_EQ(snapshot["res2_i"]["ch"].Text(), R"({"pc":40})");
	EXPECT_EQ(snapshot["upgr_res2"]["ch"].Text(), R"({"7":[7,3,0,0,null,0,0]})");
	EXPECT_EQ(snapshot["decor_res2"]["ch"].Text(), R"({"3":{"id":3,"datas":[],"use":1}})");
	EXPECT_EQ(snapshot["lvlstg_res5_i"]["ch"].Text(), R"({"1":2})");

	APIItemMapSupport::GetConfigureMap({});
	EXPECT_EQ(DataSyncUtils::ToJson(), "") << "without the restaurants it would tell the server to forget them";
}

TEST_F(DataStores, PushesEverythingAfterAnEndWithUnsentChanges) {
	DataManager::GetDataCurrency()->SetInt("pg", 12);
	DataSyncUtils::ClearSyncDatas();
	DataSyncUtils::SetSent();
	Restart();
	EXPECT_EQ(DataUtils::GetInt("SyncAllDatas"), 0);

	DataManager::GetDataCurrency()->SetInt("pg", 13);
	DataSyncUtils::ClearSyncDatas(); // on its way
	DataManager::GetDataCurrency()->SetInt("pg", 14);
	DataSyncUtils::SetSent();
	DataSyncUtils::ClearSyncDatas(); // the second change was on its way when the game ended
	Restart();
	EXPECT_EQ(DataUtils::GetInt("SyncAllDatas"), 1);
}
