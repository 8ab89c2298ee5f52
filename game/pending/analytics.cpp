#include "game/analytics/FirebaseController.h"
#include "game/analytics/GameAnalyticManager.h"
#include "game/analytics/GamePerformanceManager.h"
#include "game/analytics/TimeMeasure.h"
#include "game/data/DownloadController.h"
#include "game/level/GameplayManager.h"
#include "game/map/APILevelSupport.h"

REGISTER(FirebaseController)
REGISTER(GamePerformanceManager)

int64_t GamePerformanceManager::TrackLoadingSceneByName(const std::string&) { return 0; }
void GamePerformanceManager::StopTrackLoadingScene(int64_t) {}

void FirebaseController::OnStart() {
	if (DownloadController* download = DownloadController::Instance()) {
		download->Initialize();
	}
}

// There is no remote configuration to wait for.
void FirebaseController::FetchDataAsync() {
	DownloadController::Instance()->OnCheckToStartGame();
}

void FirebaseController::TrackEvent(const std::string&, const AnalyticDatas&) {}

void FirebaseController::SetUserProperty(const std::string&, const std::string&) {}

void FirebaseController::SetLastLevelPlayed(int, int, int) {}
void FirebaseController::SetLastLevelPlayedReplay(int, int, int) {}
void FirebaseController::SetLastLevelPlayEventEndLess(int, int, int) {}
void FirebaseController::SetLastLevelPlayedWorldTour(int, int, int) {}

std::optional<std::string> FirebaseController::GetRemoteConfigValue(const std::string& key) {
	auto value = remoteValues.find(key);
	return value == remoteValues.end() ? std::nullopt : std::optional(value->second);
}

float GameAnalyticManager::TimeSplash = 0;

void GameAnalyticManager::TrackEvent(const std::string&, const AnalyticDatas&) {}
void GameAnalyticManager::TrackEventNew(const std::string&, const AnalyticDatas&) {}
void GameAnalyticManager::SetBoostProperty() {}
void GameAnalyticManager::TrackScene(const std::string&) {}
void GameAnalyticManager::TrackingTimeFirstOpen() {}
void GameAnalyticManager::TrackPopup(const std::string&) {}
void GameAnalyticManager::TrackPosition(const std::string&) {}
void GameAnalyticManager::StartTimeDownload() {}
void GameAnalyticManager::TrackingTimeDownloadFile(const std::string&) {}
void GameAnalyticManager::TrackingLevelStart() {}
void GameAnalyticManager::TrackingEndlessStart() {}
void GameAnalyticManager::CountLifeTimeAttempts() {}
void GameAnalyticManager::SetUseBoostInLocation() {}
void GameAnalyticManager::SetBoostChangeLocation(CURRENCY_CHANGE_LOCATION) {}

std::string GameAnalyticManager::GetListPopupParams() {
	return {};
}

std::string GameAnalyticManager::GetLevelFormat(int) {
	return {};
}

std::string GameAnalyticManager::GetLevelFormat(int, int, int) {
	return {};
}

std::string GameAnalyticManager::GetTrackLastLvlFormat() {
	return {};
}

std::string GameAnalyticManager::GetCurrentLvlFormat() {
	return {};
}

TimeMeasure* TimeMeasure::Instance() {
	static TimeMeasure instance;
	return &instance;
}

void TimeMeasure::LogWithSinceTime(const std::string&) {}

std::string GameAnalyticManager::GetLevelFormat2(int, int, int) {
	return {};
}

std::string GameAnalyticManager::GetLevelDB() {
	return {};
}

void GameAnalyticManager::SetLastLevelWin(int, int, int) {}
void GameAnalyticManager::SetLastLevelLose(int, int, int) {}
void GameAnalyticManager::CountAds() {}
void GameAnalyticManager::TrackWatchAdsEvent(const std::string&) {}
void GameAnalyticManager::ResetSessionGameplay() {}

int GameAnalyticManager::GetBoostUsing(BOOST_TYPE) {
	return 0;
}

void GameAnalyticManager::AddParamLevel(AnalyticDatas&) {}

std::string GameAnalyticManager::GetLastLevelPlayed() {
	return {};
}

std::string GameAnalyticManager::GetLevelParamFormat() {
	bool isReplay = APILevelSupport::IsLevelReplay();
	return GetLevelFormat(Gameplay::GameplayManager::CurrentRestaurant, isReplay ? 99 : Gameplay::GameplayManager::CurrentClass,
		isReplay ? APILevelSupport::levelReplay : Gameplay::GameplayManager::CurrentLevel);
}
