/*
 * Accepts the game's tracking calls and discards them. Format and lookup methods return empty
 * strings, counts are 0, and no call is remembered, so a setter never changes what a getter
 * returns. TimeMeasure is the one object created here, as a single shared instance.
 */
#include "game/analytics/AnalyticManager.h"
#include "game/analytics/GameAnalyticManager.h"
#include "game/analytics/GamePerformanceManager.h"
#include "game/analytics/TimeMeasure.h"

REGISTER(GamePerformanceManager)

int64_t GamePerformanceManager::TrackLoadingSceneByName(const std::string&) { return 0; }
// Every id handed out by TrackLoadingSceneByName is 0, so ids can't tell two loads apart. That
// doesn't matter here, as the id is ignored.
void GamePerformanceManager::StopTrackLoadingScene(int64_t) {}

TimeMeasure* TimeMeasure::Instance() {
	// Built on the first call and kept until the program ends, so callers share one object and
	// must not delete the pointer.
	static TimeMeasure instance;
	return &instance;
}

void TimeMeasure::Initialize() {}
void TimeMeasure::LogWithSinceTime(const std::string&) {}
// The text is empty rather than a formatted zero, so code that parses it must accept an empty
// string.
std::string TimeMeasure::TimeSinceStartup() { return {}; }

std::string AnalyticManager::GetUserType() { return {}; }

void GameAnalyticManager::TrackEvent(const std::string&, const AnalyticDatas&) {}
void GameAnalyticManager::TrackEvent(const std::string&) {}
void GameAnalyticManager::TrackEvent(EVENT_NAME, const AnalyticDatas&) {}
void GameAnalyticManager::TrackEventNew(const std::string&, const AnalyticDatas&) {}

// Scenes, popups and positions aren't recorded, so GetListPopupParams has no names to list.
void GameAnalyticManager::TrackScene(const std::string&) {}
void GameAnalyticManager::TrackPopup(const std::string&) {}
void GameAnalyticManager::TrackPosition(const std::string&) {}
std::string GameAnalyticManager::GetListPopupParams() { return {}; }

std::string GameAnalyticManager::GetLevelFormat(int) { return {}; }
// The numbers are ignored: levels (1, 2, 3) and (4, 5, 6) both give an empty string, so the result
// can't serve as a key that tells levels apart.
std::string GameAnalyticManager::GetLevelFormat(int, int, int) { return {}; }
std::string GameAnalyticManager::GetTrackLvlFormat(int, int, int) { return {}; }
std::string GameAnalyticManager::GetLevelFormat2(int, int, int) { return {}; }
std::string GameAnalyticManager::GetLevelParamFormat() { return {}; }
std::string GameAnalyticManager::GetLevelDB() { return {}; }
std::string GameAnalyticManager::GetTrackLastLvlFormat() { return {}; }
std::string GameAnalyticManager::GetCurrentLvlFormat() { return {}; }
std::string GameAnalyticManager::GetLastLevelPlayed() { return {}; }
std::string GameAnalyticManager::GetCurrentGamePlayDBVersion() { return {}; }
// The caller's data comes back unchanged, with no level parameters added.
void GameAnalyticManager::AddParamLevel(AnalyticDatas&) {}

void GameAnalyticManager::StartTimeDownload() {}
void GameAnalyticManager::TrackingTimeDownloadFile(const std::string&) {}
void GameAnalyticManager::TrackingTimeFirstOpen() {}
void GameAnalyticManager::TrackingLevelStart() {}
void GameAnalyticManager::TrackingEndlessStart() {}
void GameAnalyticManager::TrackingEventPlay(int) {}
void GameAnalyticManager::TrackingEventPlayBirthday() {}
void GameAnalyticManager::CountLifeTimeAttempts() {}
// Stays false even after SetLifeTimeAttemptsTracking, because that call stores nothing.
bool GameAnalyticManager::IsTrackLifeTimeAttempts() { return false; }
void GameAnalyticManager::SetLifeTimeAttemptsTracking() {}
void GameAnalyticManager::TrackingGameplayTutorialStep(int, int, int, int, const std::string&) {}
void GameAnalyticManager::TrackingMapTutorialStep(int, int, int, int, const std::string&) {}
// Wins and losses aren't kept, so GetLastLevelPlayed stays empty after them.
void GameAnalyticManager::SetLastLevelWin(int, int, int) {}
void GameAnalyticManager::SetLastLevelLose(int, int, int) {}
void GameAnalyticManager::SetLastLevelWinWorldTour(int, int, int) {}
void GameAnalyticManager::SetLastLevelLoseWorldTour(int, int, int) {}
void GameAnalyticManager::TrackLastLevelPlayedWKZ() {}
void GameAnalyticManager::SetDBVersionProperty() {}
void GameAnalyticManager::SetDeviceRamProperty() {}
void GameAnalyticManager::CountAds() {}
void GameAnalyticManager::TrackWatchAdsEvent(const std::string&) {}

void GameAnalyticManager::CountUseBoostGamePlay(BOOST_TYPE) {}
// Stays 0 however often CountUseBoostGamePlay has run, which leaves ResetSessionGameplay no count
// to clear.
int GameAnalyticManager::GetBoostUsing(BOOST_TYPE) { return 0; }
void GameAnalyticManager::ResetSessionGameplay() {}
void GameAnalyticManager::SetUseBoostInLocation() {}
void GameAnalyticManager::SetBoostChangeLocation(CURRENCY_CHANGE_LOCATION) {}
void GameAnalyticManager::SetBoostProperty() {}
