#include "game/data/DataCurrency.h"
#include "game/data/DataUpgrade.h"
#include "game/data/TableUpgrade.h"
#include "tests/game/data/GameContent.h"

class UpgradeTables : public GameContent {
protected:
	void SetUp() override {
		GameContent::SetUp();
		TableUpgrade::ClearAllDictData();
	}

	// Each table has one item, which tells by its price where it came from.
	void WriteTable(const std::string& folder, int price) {
		Write(folder + "/upgrade_config.json", R"({"datas":[{"id":7,"configName":"grill","level":1,"costCoin":)" + std::to_string(price) +
			R"(},{"id":7,"configName":"grill","level":2,"costCoin":900,"unused":1}]})");
	}
	int GetPrice(int restaurant) {
		const UpgradeData* row = TableUpgrade::GetUpgradeDataById(restaurant, 7, 1);
		return row ? row->costCoin : -1;
	}
};

TEST_F(UpgradeTables, ComeFromTheDownloadOnceItCounts) {
	WriteTable("content/resources/RuntimeData/Downloaded/RestaurantV2/Restaurant_9", 10);
	WriteTable("content/resources/RuntimeData/Downloaded/Restaurant/Restaurant_9", 20);
	WriteTable("data/Bundles/rest9", 30);
	for (const char* file : {"Restaurant", "Items", "GameplayConfigs", "Customers", "DataFile"}) {
		Write("data/Bundles/rest9/" + std::string(file) + ".json", "{}"); // a whole download
	}
	AssetBundleGamePlay::ListBundleGamePlay["BundleRes9"].save_path = "Bundles";
	AssetBundleGamePlay::ListBundleGamePlay["BundleRes9"].name_file = "rest9.zip";
	EXPECT_EQ(GetPrice(9), 10);

	DataManager::GetDataCurrency()->SetString("start_version", "1.4.2");
	EXPECT_EQ(GetPrice(9), 10) << "tables are kept";
	TableUpgrade::ClearAllDictData();
	EXPECT_EQ(GetPrice(9), 20) << "the old economy";

	SetDownloaded("BundleRes9", 5);
	TableUpgrade::ClearDataForRest(8);
	EXPECT_EQ(GetPrice(9), 20);
	TableUpgrade::ClearDataForRest(9);
	EXPECT_EQ(GetPrice(9), 30);

	WriteTable("data/RuntimeData/Downloaded/Restaurant/Restaurant_1000", 40);
	EXPECT_EQ(GetPrice(1000), -1);
	SetDownloaded("BundleRes1000", 5);
	EXPECT_EQ(GetPrice(1000), 40) << "a table that wasn't there is looked for again";

	Write("content/resources/RuntimeData/Downloaded/Restaurant/Restaurant_8/upgrade_config.json", "{\"datas\": ");
	EXPECT_EQ(GetPrice(8), -1);
	EXPECT_EQ(GetPrice(8), -1);
	EXPECT_EQ(log.Count("Restaurant_8"), 1u) << "a broken one is told once";
	WriteTable("content/resources/RuntimeData/Downloaded/Restaurant/Restaurant_8", 50);
	EXPECT_EQ(GetPrice(8), 50) << "and may be replaced";
}

TEST_F(UpgradeTables, KnowTheLevelThatThePlayerHas) {
	WriteTable("content/resources/RuntimeData/Downloaded/RestaurantV2/Restaurant_2", 10);
	EXPECT_EQ(TableUpgrade::GetCurrentUpgradeDataByConfigName(2, "grill")->costCoin, 10);
	manager->GetDataRes(2)->dataUpgrade->SaveUpgradeData({7, 2});
	EXPECT_EQ(TableUpgrade::GetCurrentUpgradeDataByConfigName(2, "grill")->costCoin, 900);
	EXPECT_EQ(TableUpgrade::GetCurrentUpgradeDataByConfigName(2, "oven"), nullptr);

	auto table = TableUpgrade::GetUpgradeCfg(2);
	EXPECT_EQ(table->priceBarSize, 123);
	EXPECT_EQ(UpgradeCfg::UpgradeNumber(&*table->datas, "grill"), 2);
	EXPECT_EQ(UpgradeCfg::UpgradeNumber(&*table->datas, "oven"), 0);
	EXPECT_EQ(UpgradeCfg::UpgradeNumber(TableUpgrade::GetAllUpgradeDataByResId(3), "grill"), 3) << "no table";

	Write("content/resources/RuntimeData/Downloaded/RestaurantV2/Restaurant_3/upgrade_config.json", R"({"datas":[{"id":)");
	EXPECT_EQ(TableUpgrade::GetUpgradeCfg(3), nullptr);
}
