/*
 * Keeps start-up moving without an analytics service. OnStart initializes the download controller,
 * and a fetch completes at once and hands over to that controller. Tracking calls discard their
 * data. Text settings are looked up in RemoteConfig, while bool and integer ones give back the
 * caller's default.
 */
#include "engine/device/RemoteConfig.h"
#include "game/analytics/AppTrackingTransparencyManager.h"
#include "game/analytics/AppsFlyerManager.h"
#include "game/analytics/FirebaseController.h"
#include "game/data/DownloadController.h"

REGISTER(FirebaseController)
REGISTER(AppsFlyerManager)
REGISTER(AppTrackingTransparencyManager)

bool FirebaseController::IsFirebaseReady() {
	// Ready means just that the singleton is instanced; no connection or fetched data is checked.
	return IsInstanced();
}

void FirebaseController::OnStart() {
	if (DownloadController* download = DownloadController::Instance()) {
		download->Initialize();
	}
}

// There is no remote configuration to wait for.
void FirebaseController::FetchDataAsync() {
	// Completion runs inside the call despite the name, so OnCheckToStartGame has been called by
	// the time this returns.
	OnFetchDataComplete();
}

void FirebaseController::OnFetchDataComplete() {
	DownloadController::Instance()->OnCheckToStartGame();
}

void FirebaseController::ParseAPITracking() {}

void FirebaseController::TrackEvent(const std::string&, const AnalyticDatas&) {}
void FirebaseController::TrackEvent(const std::string&) {}
void FirebaseController::TrackEvent(EVENT_NAME, const AnalyticDatas&) {}
void FirebaseController::SetUserProperty(const std::string&, const std::string&) {}
void FirebaseController::SetUserId() {}
void FirebaseController::SetLastLevelPlayed(int, int, int) {}
void FirebaseController::SetLastLevelPlayedReplay(int, int, int) {}
void FirebaseController::SetLastLevelPlayEventEndLess(int, int, int) {}
void FirebaseController::SetLastLevelPlayedWorldTour(int, int, int) {}

std::optional<std::string> FirebaseController::GetRemoteConfigValue(const std::string& key) {
	return RemoteConfig::Get(key);
}

bool FirebaseController::GetRemoteConfigBool(const std::string&, bool usual) {
	return usual;
}

// The key plays no part: asking for any key with a default of 30 returns 30.
int64_t FirebaseController::GetRemoteConfigInt(const std::string&, int64_t usual) {
	return usual;
}

void AppsFlyerManager::NeedGenerateUserInviteLink(Action<std::string>) {}

bool AppTrackingTransparencyManager::CanAutoPopup() {
	return false;
}

bool AppTrackingTransparencyManager::IsAppTrackingAccepted() {
	return false;
}
