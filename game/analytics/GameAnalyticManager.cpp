#include "game/analytics/GameAnalyticManager.h"

#include "engine/core/Scenes.h"
#include "engine/core/Time.h"
#include "engine/device/Device.h"
#include "engine/values/Format.h"
#include "game/analytics/FirebaseController.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/DataCurrency.h"
#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"
#include "game/foundation/FloatUtils.h"
#include "game/tour/WorldTourManager.h"

// In the player's common store.
static constexpr const char* LIFE_TIME_ATTEMPTS_KEY = "lt_att";       // level attempts are counted
static constexpr const char* LIFE_TIME_ATTEMPTS_COUNT_KEY = "lt_atc"; // how many there were
static constexpr const char* LIFE_TIME_ATTEMPTS_PUSH_KEY = "lt_atp";  // the event was sent

// Up to this restaurant, in the order of the map, lessons are reported step by step. So are lessons that belong to no restaurant.
static constexpr int LAST_REPORTED = 4;

static OfRun<double> TimeStartDownloadFile;

// --- events ---

void GameAnalyticManager::TrackEvent(const std::string& name, const AnalyticDatas& datas) {
	SetDBVersionProperty();
	if (FirebaseController* service = FirebaseController::Instance()) {
		AnalyticDatas all = datas;
		all["db_version"] = GetCurrentGamePlayDBVersion();
		service->TrackEvent(name, all);
	}
}

void GameAnalyticManager::TrackEvent(const std::string& name) {
	SetDBVersionProperty();
	if (FirebaseController* service = FirebaseController::Instance()) {
		service->TrackEvent(name);
	}
}

void GameAnalyticManager::TrackEventNew(const std::string& name, const AnalyticDatas& datas) {
	TrackEvent(WorldTourManager::isPlaying ? "WorldTour_" + name : name, datas);
}

void GameAnalyticManager::SetDBVersionProperty() {
	static OfRun<std::string> currentDBVersion;
	std::string version = GetCurrentGamePlayDBVersion();
	if (version != currentDBVersion) {
		currentDBVersion = version;
		FirebaseController::SetUserProperty("DB_VERSION", version);
	}
}

void GameAnalyticManager::SetDeviceRamProperty() {
	FirebaseController::SetUserProperty("DEVICE_RAM", FloatUtils::GetExactFormat(Device::GetMemory() / 1024.f));
}

void GameAnalyticManager::CountAds() {
	DataCurrency* currency = DataManager::GetDataCurrency();
	currency->SetWatchAdsCount(currency->GetWatchAdsCount() + 1);
}

void GameAnalyticManager::TrackWatchAdsEvent(const std::string& location) {
	TrackEvent("WATCH_ADS_EVENT", {{"location", location}});
}

// --- the start ---

void GameAnalyticManager::StartTimeDownload() {
	TimeStartDownloadFile = Time::real;
}

void GameAnalyticManager::TrackingTimeDownloadFile(const std::string& file_key) {
	TrackEvent("Download", {{"file_key", file_key}, {"time", FloatUtils::GetExactFormat(float(Time::real - TimeStartDownloadFile))},
		{"location", Scenes::GetActiveName()}});
	TimeStartDownloadFile = 0;
}

void GameAnalyticManager::TrackingTimeFirstOpen() {
	TrackEvent("FIRST_PLAY", {{"splash_download", ToText(TimeSplash)}, {"download_gameplay", ToText(TimeToGameplay - TimeSplash)}});
	TimeToGameplay = 0;
	TimeSplash = 0;
	SetLifeTimeAttemptsTracking();
}

// --- how long players stay ---

void GameAnalyticManager::SetLifeTimeAttemptsTracking() {
	DataManager::GetCommon().SetInt(LIFE_TIME_ATTEMPTS_KEY, 1);
}

bool GameAnalyticManager::IsTrackLifeTimeAttempts() {
	return DataManager::GetCommon().GetInt(LIFE_TIME_ATTEMPTS_KEY) == 1;
}

void GameAnalyticManager::CountLifeTimeAttempts() {
	DataCommon& common = DataManager::GetCommon();
	if (!IsTrackLifeTimeAttempts() || common.GetInt(LIFE_TIME_ATTEMPTS_PUSH_KEY) == 1) {
		return;
	}
	int count = common.GetInt(LIFE_TIME_ATTEMPTS_COUNT_KEY) + 1;
	common.SetInt(LIFE_TIME_ATTEMPTS_COUNT_KEY, count);
	int enough = GameConfigManager::GetGlobal().tracking_level_attempts;
	if (count >= enough) {
		common.SetInt(LIFE_TIME_ATTEMPTS_PUSH_KEY, 1);
		TrackEvent("lifetime_attempts_" + std::to_string(enough));
	}
}

// --- lessons ---

static void TrackTutorialStep(const char* event, int rest, int level, int stage, int stepIndex, const std::string& key) {
	if (APIItemMapSupport::GetIndexResById(rest) <= LAST_REPORTED) {
		GameAnalyticManager::TrackEvent(event, {{"rest", rest}, {"stage", stage}, {"level", level}, {"stepIndex", stepIndex}, {"key", key}});
	}
}

void GameAnalyticManager::TrackingGameplayTutorialStep(int rest, int level, int stage, int stepIndex, const std::string& key) {
	TrackTutorialStep("GamePlayTut", rest, level, stage, stepIndex, key);
}

void GameAnalyticManager::TrackingMapTutorialStep(int rest, int level, int stage, int stepIndex, const std::string& key) {
	TrackTutorialStep("MapTut", rest, level, stage, stepIndex, key);
}

// --- nothing calls these yet ---

void GameAnalyticManager::TrackEvent(EVENT_NAME name, const AnalyticDatas& datas) {
	TrackEvent(std::string(NameOf(name)), datas);
}
