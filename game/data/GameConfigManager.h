#pragma once

#include "game/foundation/SingletonPersistent.h"

#include <memory>
#include <string>

struct APIResultBase;
class TableAchievement;
class TableAds;
class TableAudio;
class TableBooster;
class TableBundle;
class TableBundleGamePlay;
class TableBundleUI;
class TableCoinPack;
class TableDailyBonus;
class TableDailyQuest;
class TableEventCollection;
class TableFailurePack;
class TableFakeIAP;
class TableFlavorPack;
class TableGemSpecialOffer;
class TableGlobal;
class TableHappiness;
class TableIAP;
class TableLanguage;
class TableLollipop;
class TableLuckyBox;
class TableMap;
class TableMiniGame;
class TablePiggyBank;
class TableRecommendBoost;
class TableSocial;
class TableSocialAvatar;
class TableSocialSticker;
class TableSpecialEvent;
class TableSpecialOffer;
class TableSpecialOfferV2;
class TableSpinWheel;
class TableStarGift;
class TableStarterPack;
class TableStarterPackAB;
class TableStarterPackFailure;
class TableStarterPackMega;
class TableStarterPackSuper;
class TableStarterPackV2;
class TableStore;
class TableStoreCommon;
class TableTrophy;
class TableTutorialMap;
class TableUserAvatar;
class TableWhatNew;

// Holds every configuration table of the game:
//
//	GameConfigManager::Instance()->tableGlobal->nameMaxLength
//
// Include the header of the table that you use. All are read together, either from the downloaded folder or from the
// copies built in, at the start and again when an account of the other economy comes. So keep none of them for longer than
// one call. A table is null until the first load, and when it has no file. The upgrade tables are read by TableUpgrade.
class GameConfigManager : public SingletonPersistent<GameConfigManager> {
	COMPONENT(GameConfigManager, SingletonPersistent<GameConfigManager>)
public:
	std::shared_ptr<TableMap> tableMap;
	std::shared_ptr<TableBundleGamePlay> tableBundleGameplay;
	std::shared_ptr<TableAudio> tableAudio;
	std::shared_ptr<TableBundleUI> tableBundleUI;
	std::shared_ptr<TableLollipop> tableLollipop;
	std::shared_ptr<TableStore> tableStore;
	std::shared_ptr<TableDailyBonus> tableDailyBonus;
	std::shared_ptr<TableHappiness> tableHappiness;
	std::shared_ptr<TableStarterPack> tableStarterPack;
	std::shared_ptr<TableBooster> tableBooster;
	std::shared_ptr<TableBundle> tableBundle;
	std::shared_ptr<TableStoreCommon> tableStoreCommon;
	std::shared_ptr<TableIAP> tableIAP;
	std::shared_ptr<TableSocialAvatar> tableSocialAvatar;
	std::shared_ptr<TableAchievement> tableAchievement;
	std::shared_ptr<TableTutorialMap> tableTutorialMap;
	std::shared_ptr<TableUserAvatar> tableUserAvatar;
	std::shared_ptr<TableSocial> tableSocial;
	std::shared_ptr<TableGlobal> tableGlobal;
	std::shared_ptr<TableTrophy> tableTrophy;
	std::shared_ptr<TableLuckyBox> tableLucky;
	std::shared_ptr<TableWhatNew> tableWhatNew;
	std::shared_ptr<TableLanguage> tableLanguage;
	std::shared_ptr<TableCoinPack> tableCoinPack;
	std::shared_ptr<TableSocialSticker> tableSocialSticker;
	std::shared_ptr<TableRecommendBoost> tableRecommendBoost;
	std::shared_ptr<TableSpecialOffer> tableSpecialOffer;
	std::shared_ptr<TableDailyQuest> tableDailyQuest;
	std::shared_ptr<TableStarterPackSuper> tableStarterPackSuper;
	std::shared_ptr<TableStarterPackMega> tableStarterPackMega;
	std::shared_ptr<TablePiggyBank> tablePiggyBank;
	std::shared_ptr<TableStarterPackFailure> tableStarterPackFailure;
	std::shared_ptr<TableFailurePack> tableFailurePack;
	std::shared_ptr<TableStarterPackAB> tableStarterPackAB;
	std::shared_ptr<TableMiniGame> talbeMiniGame;
	std::shared_ptr<TableSpecialEvent> tableSpecialEvent;
	std::shared_ptr<TableEventCollection> tableCollectEvent;
	std::shared_ptr<TableStarterPackV2> tableStarterPackV2;
	std::shared_ptr<TableStarGift> tableStarGift;
	std::shared_ptr<TableFakeIAP> tableFakeIAP;
	std::shared_ptr<TableGemSpecialOffer> tableGemSpecialOffer;
	std::shared_ptr<TableFlavorPack> tableFlavorPack;
	std::shared_ptr<TableSpecialOfferV2> tableSpecialOfferV2;
	std::shared_ptr<TableSpinWheel> tableSpinWheel;
	// The rules of advertising. They come from the remote configuration, not from a file.
	std::shared_ptr<TableAds> adsConfig;

	bool lastCheckUserType = false; // the economy for which the tables were read: GameUtils::IsNewUserEconomy
	bool readConfig = false;        // a load has begun

	// Reads all tables.
	void Init();
	// Reads all from the copies built in.
	void LoadLocalCfg();
	// Reads them anew when the player now belongs to the other economy. What was downloaded for the old one no longer counts.
	void CheckReloadConfig();
	// The tables are those of the player's economy.
	bool IsReadConfigOk();
	// Read one table anew after its file was downloaded.
	void GetPathDownloadRestaurant();
	void GetTableMapPersistent();
	void InitAchievementAndDailyTask();
	// For developers: writes the list of starter packs into the data folder, with a super pack for each restaurant without one.
	void ExportStarterPackJson();

	// The folder of the built-in copies, by the player's economy.
	static std::string GetFileConfigFolderPath();

	// Makes a table known: use REGISTER_TABLE. A null folder means the copy built in.
	using LoadTable = void (*)(GameConfigManager& manager, const std::string* folder);
	static bool AddTable(const char* fileName, LoadTable load);

protected:
	void OnCreate() override;
	void OnStart() override;
	void OnDestroy() override;

private:
	void LoadTables(const std::string* folder);
	void OnAfterLoginEvent(std::shared_ptr<APIResultBase> result, bool loginCloud);
	void OnAfterLogOutEvent();
	void OnAfterChooseDataEvent2(bool chooseLocal);
};

#define REGISTER_TABLE(Table, field) \
	[[maybe_unused]] static const bool field##IsKnown = \
		GameConfigManager::AddTable(Table::FILE_NAME, [](GameConfigManager& manager, const std::string* folder) { \
			manager.field = folder ? Table::LoadCfg(*folder) : Table::LoadLocalCfg(); \
		});
