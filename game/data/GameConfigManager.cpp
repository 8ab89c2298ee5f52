#include "game/data/GameConfigManager.h"

#include "engine/storage/Files.h"
#include "game/ads/TableAds.h"
#include "game/data/AssetBundleDefine.h"
#include "game/data/AssetBundleGamePlay.h"
#include "game/data/AssetBundleSupport.h"
#include "game/data/ConfigText.h"
#include "game/data/DownloadDefine.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/InstalledVersions.h"
#include "game/data/TableBundleGamePlay.h"
#include "game/data/TableGlobal.h"
#include "game/foundation/EventManager.h"
#include "game/foundation/Logger.h"
#include "game/map/TableMap.h"
#include "game/quests/AchievementManager.h"
#include "game/server/APILoginResult.h"
#include "game/shop/GemPackManager.h"
#include "game/upgrades/TableUpgrade.h"

REGISTER(GameConfigManager)

// All tables, in the order in which they are read. It matters at the top: the restaurants' content needs the map, and the
// bundles of the user interface need both. A table joins with REGISTER_TABLE; until then its line is passed over.
static constexpr const char* tableFiles[] = {
	"table_map.json",
	"table_bundle_gameplay.json",
	"table_audio.json",
	"table_bundle_ui.json",
	"table_lollipop.json",
	"table_store.json",
	"table_daily_bonus.json",
	"table_happiness.json",
	"table_starter_pack.json",
	"table_booster.json",
	"table_bundle.json",
	"table_store_common.json",
	"table_iap.json",
	"table_social_avatar.json",
	"table_achievement.json",
	"table_tutorial_map.json",
	"table_user_avatar.json",
	"table_social.json",
	"table_global.json",
	"table_trophy.json",
	"table_lucky_box.json",
	"table_what_new.json",
	"table_language.json",
	"table_coin_pack.json",
	"table_social_sticker.json",
	"table_recommend_boost.json",
	"table_special_offer.json",
	"table_daily_quest.json",
	"table_starter_pack_super.json",
	"table_starter_pack_mega.json",
	"table_piggy_bank.json",
	"table_starter_pack_failure.json",
	"table_failure_pack.json",
	"table_starter_pack_ab.json",
	"table_minigame.json",
	"table_special_event.json",
	"table_event_collection.json",
	"table_starterpack_v2.json",
	"table_star_gift.json",
	"table_fake_iap.json",
	"table_gem_special_offer.json",
	"table_flavor_pack.json",
	"table_special_offer_v2.json",
	"table_spinwheel.json",
};

static std::map<std::string, GameConfigManager::LoadTable>& GetKnownTables() {
	static std::map<std::string, GameConfigManager::LoadTable> known;
	return known;
}

static std::string GetDownloadFolder() {
	return Files::Join(Files::Data(), AssetBundleDefine::KEY_GAME_CONFIGURE);
}

// What was downloaded for another economy doesn't count, though its files are still there.
static bool HasDownloadedTables() {
	return InstalledVersions::GetDownloadedVersion(AssetBundleDefine::KEY_GAME_CONFIGURE) > AssetBundleSupport::DEFAULT_VERSION;
}

bool GameConfigManager::AddTable(const char* fileName, LoadTable load) {
	return GetKnownTables().emplace(fileName, load).second;
}

void GameConfigManager::LoadTables(const std::string* folder) {
	const auto& known = GetKnownTables();
	for (const char* file : tableFiles) {
		auto table = known.find(file);
		if (table == known.end()) {
			continue;
		}
		if (folder) {
			table->second(*this, folder);
		} else {
			// There is nothing to fall back on: the game goes on without a broken one.
			Guard("GameConfigManager", [&] { table->second(*this, nullptr); });
		}
	}
	if (!folder && !tableGlobal) {
		tableGlobal = std::make_shared<TableGlobal>(); // nothing works without; its defaults are playable
	}
	InitAchievementAndDailyTask();
}

void GameConfigManager::OnCreate() {
	Base::OnCreate();
	if (IsRegistered()) {
		adsConfig = std::make_shared<TableAds>();
		adsConfig->InitDefaultConfig();
	}
}

void GameConfigManager::OnStart() {
	if (IsRegistered()) {
		EventManager::onAfterLoginEvent.Add(this, &GameConfigManager::OnAfterLoginEvent);
		EventManager::onLogoutEvent.Add(this, &GameConfigManager::OnAfterLogOutEvent);
		EventManager::onAfterChooseDataEvent2.Add(this, &GameConfigManager::OnAfterChooseDataEvent2);
	}
}

void GameConfigManager::OnDestroy() {
	EventManager::onAfterLoginEvent.Remove(this, &GameConfigManager::OnAfterLoginEvent);
	EventManager::onLogoutEvent.Remove(this, &GameConfigManager::OnAfterLogOutEvent);
	EventManager::onAfterChooseDataEvent2.Remove(this, &GameConfigManager::OnAfterChooseDataEvent2);
}

void GameConfigManager::Init() {
	Logger::Instance()->Debug<GameConfigManager>("Init");
	readConfig = true;
	lastCheckUserType = GameUtils::IsNewUserEconomy();
	if (!HasDownloadedTables()) {
		LoadLocalCfg();
		return;
	}
	try {
		std::string folder = GetDownloadFolder();
		LoadTables(&folder);
	} catch (const std::exception& error) {
		// Tables of two versions don't fit together: one that is broken leaves out all that were downloaded.
		Logger::Instance()->Warning<GameConfigManager>("The downloaded tables are left out: {0}", error.what());
		LoadLocalCfg();
	}
}

void GameConfigManager::LoadLocalCfg() {
	Logger::Instance()->Debug<GameConfigManager>("LoadLocalCfg");
	LoadTables(nullptr);
	Logger::Instance()->Debug<GameConfigManager>("LoadLocalCfg finish");
}

void GameConfigManager::CheckReloadConfig() {
	Logger::Instance()->Debug<GameConfigManager>("CheckReloadConfig");
	if (IsReadConfigOk()) {
		return;
	}
	TableUpgrade::ClearAllDictData();
	AssetBundleGamePlay::ClearAllKeyDownRest();
	DownloadDefine::ClearListFileConfigureVersion();
	GemPackManager::ResetPiggyBankCurrentData();
	Init();
}

bool GameConfigManager::IsReadConfigOk() {
	return lastCheckUserType == GameUtils::IsNewUserEconomy();
}

void GameConfigManager::OnAfterLoginEvent(std::shared_ptr<APIResultBase> result, bool) {
	auto login = std::dynamic_pointer_cast<APILoginResult>(result);
	// A player who has to choose between two games comes back with OnAfterChooseDataEvent2.
	if (login && login->IsSucessRequest() && login->showChoicePopup != 1) {
		CheckReloadConfig();
	}
}

void GameConfigManager::OnAfterLogOutEvent() {
	CheckReloadConfig();
}

void GameConfigManager::OnAfterChooseDataEvent2(bool) {
	CheckReloadConfig();
}

// The downloaded table, or the copy built in when that one is broken.
template <class Table>
static std::shared_ptr<Table> ReadOne() {
	if (!HasDownloadedTables()) {
		return Table::LoadLocalCfg();
	}
	try {
		return Table::LoadCfg(GetDownloadFolder());
	} catch (const std::exception& error) {
		Logger::Instance()->Warning<GameConfigManager>("A downloaded table is left out: {0}", error.what());
		return Table::LoadLocalCfg();
	}
}

void GameConfigManager::GetPathDownloadRestaurant() {
	tableBundleGameplay = ReadOne<TableBundleGamePlay>();
}

void GameConfigManager::GetTableMapPersistent() {
	tableMap = ReadOne<TableMap>();
}

void GameConfigManager::InitAchievementAndDailyTask() {
	AchievementManager::CheckResetDateTimeAchievement(-1, false);
	AchievementManager::ResetScoreCurrentDay();
}

std::string GameConfigManager::GetFileConfigFolderPath() {
	return GameUtils::IsNewUserEconomy() ? ConfigText::NEW_ECONOMY : ConfigText::OLD_ECONOMY;
}
