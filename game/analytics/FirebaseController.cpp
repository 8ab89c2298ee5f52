#include "game/analytics/FirebaseController.h"

#include "engine/device/Analytics.h"
#include "engine/device/Device.h"
#include "engine/device/RemoteConfig.h"
#include "engine/storage/Crypto.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/analytics/GameAnalyticManager.h"
#include "game/analytics/TimeMeasure.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataUtils.h"
#include "game/data/DownloadController.h"
#include "game/data/GameConfig.h"
#include "game/foundation/BuildSettings.h"
#include "game/foundation/Logger.h"
#include "game/foundation/MonoExtensions.h"

REGISTER(FirebaseController)

// When the last start got the remote configuration. After one that never did, the next start doesn't wait for it.
static constexpr const char* LAST_ANSWER = "remote_config_silent";
enum LastAnswer : int { IN_TIME, NEVER, LATE };

static void Mark(const std::string& step) {
	TimeMeasure::Instance()->LogWithSinceTime(step);
}

// --- the start ---

void FirebaseController::OnStart() {
	Guard("the countries", [] { GameConfig::Instance()->Load(); });
	InitializeFirebase();
}

void FirebaseController::InitializeFirebase() {
	Mark("FirebaseController.InitializeFirebase");
	Analytics::Start({this, &FirebaseController::OnChecked});
}

void FirebaseController::OnChecked(bool isAvailable) {
	Mark(isAvailable ? "FirebaseController.InitializeFirebase available" : "FirebaseController.InitializeFirebase unavailable");
	firebaseInitialized = isAvailable;
	if (isAvailable) {
		IntroducePlayer();
	}
	if (DownloadController* download = DownloadController::Instance()) {
		download->Initialize();
	}
}

void FirebaseController::IntroducePlayer() {
	// The device's own id signs the player in, so the service gets a digest, which only tells devices apart.
	std::string device = Strings::ToHex(Crypto::Sha256(DataLoginUtils::GetDeviceID()));
	Analytics::SetCrashKey("user_id", std::to_string(DataLoginUtils::GetSyncUserId()));
	Analytics::SetCrashKey("device_id", device);
	SetUserProperty("DEVICE_ID", device);
	SetUserId();
	SendSessionCountProp();
	GameAnalyticManager::SetDeviceRamProperty();
	SetUserProperty("USER_DEVICE_INFO", DataLoginUtils::GetUserDeviceInfo());
	Analytics::GetInstanceId(DataLoginUtils::SetFirebaseAppInstanceId);
}

bool FirebaseController::IsFirebaseReady() {
	return IsInstanced() && Instance()->firebaseInitialized;
}

// --- the remote configuration ---

// The downloads begin with it: at the start, or on the first map of a new player, whose start has left them out.

void FirebaseController::FetchDataAsync() {
	Mark("FirebaseController.FetchDataAsync");
	RemoteConfig::Fetch(BuildSettings::Get().remote_config_url, {this, &FirebaseController::FetchComplete});
	MonoExtensions::InvokeSafe(this, &FirebaseController::GoOnWithoutAnswer, DataUtils::GetInt(LAST_ANSWER) == NEVER ? 0 : PATIENCE);
}

// A late answer counts from the next map on. A server whose last answer was late, too, is slow but there: it is still asked for files.
void FirebaseController::GoOnWithoutAnswer() {
	if (isDownloadDue) {
		DownloadController::Instance()->isServerSilent = DataUtils::GetInt(LAST_ANSWER) != LATE;
		DataUtils::SetInt(LAST_ANSWER, NEVER);
		OnFetchDataComplete();
	}
}

// Without a fresh configuration, the values of an earlier session count.
void FirebaseController::FetchComplete(bool isFresh) {
	Mark("FirebaseController.FetchComplete");
	Logger::Instance()->Debug<FirebaseController>("FetchComplete info.LastFetchStatus = {0}", isFresh ? "Success" : "Failure");
	if (isFresh) {
		RemoteConfig::Activate();
		DataUtils::SetInt(LAST_ANSWER, isDownloadDue ? IN_TIME : LATE);
	}
	if (isDownloadDue) {
		OnFetchDataComplete();
	} else if (isFresh) {
		DownloadController::Instance()->OnLateAnswer();
	}
}

void FirebaseController::OnFetchDataComplete() {
	Mark("FirebaseController.OnFetchDataComplete");
	OnCallStartDownloadController();
	GetPlayerCountry();
	ParseAdsConfigAndLoadAds();
	ParseUserPredictionValue();
	ParseAPIServerCfg();
	if (auto interval = GetRemoteConfigValue("ads_interval")) {
		Logger::Instance()->Debug<FirebaseController>("Debug remote ads_interval = {0}", *interval);
	}
}

void FirebaseController::OnMapOpened() {
	if (isDownloadDue) {
		RemoteConfig::Fetch(BuildSettings::Get().remote_config_url, {this, &FirebaseController::FetchComplete});
	} else {
		OnFetchDataComplete();
	}
}

void FirebaseController::FetchAnew(Action<> onAnswered) {
	isDownloadDue = false; // the caller sees to the downloads
	RemoteConfig::Fetch(BuildSettings::Get().remote_config_url, {this, [this, onAnswered](bool isFresh) {
		if (isFresh) {
			RemoteConfig::Activate();
			DataUtils::SetInt(LAST_ANSWER, IN_TIME);
		}
		onAnswered();
		OnFetchDataComplete();
	}});
}

void FirebaseController::OnCallStartDownloadController() {
	Mark("OnCallStartDownloadController");
	if (std::exchange(isDownloadDue, false)) {
		DownloadController::Instance()->OnCheckToStartGame();
	}
}

// --- reports ---

void FirebaseController::TrackEvent(const std::string& eventName, const AnalyticDatas& datas) {
	AnalyticsEvent event{eventName, {}};
	for (const auto& [name, value] : datas) {
		if (value.IsNull()) {
			Log::Warning("The event " + eventName + " is lost: it has no " + name);
			return;
		}
		bool isBool = value.GetKind() == Json::Kind::Bool;
		event.values[name] = value.IsNumber() ? value : isBool ? Json(ToText(value.Bool())) : Json(value.Text());
	}
	if (firebaseInitialized) {
		Analytics::Send(std::move(event));
	}
}

void FirebaseController::TrackEvent(const std::string& eventName) {
	if (firebaseInitialized) {
		Analytics::Send({eventName, {}});
	}
}

void FirebaseController::SetUserProperty(const std::string& name, const std::string& value) {
	if (IsFirebaseReady()) {
		Analytics::SetProperty(name, value);
		Analytics::SetCrashKey(name, value);
	}
}

void FirebaseController::SetUserId() {
	if (IsFirebaseReady()) {
		Analytics::SetUser(std::to_string(DataLoginUtils::GetSyncUserId()));
	}
}

void FirebaseController::SendSessionCountProp() {
	int session = DataUtils::GetInt("SESSION_COUNT", 1);
	DataUtils::SetInt("SESSION_COUNT", session + 1);
	SetUserProperty("SESSION_COUNT", std::to_string(session));
}

void FirebaseController::SetLastLevelPlayed(int rest_id, int tier, int level) {
	SetUserProperty("LAST_LEVEL_PLAYED", GameAnalyticManager::GetLevelFormat(rest_id, tier, level));
}

void FirebaseController::SetLastLevelPlayedReplay(int rest_id, int tier, int level) {
	SetUserProperty("LAST_LEVEL_PLAYED", GameAnalyticManager::GetLevelFormat(rest_id, tier, level) + "_EL");
}

void FirebaseController::SetLastLevelPlayEventEndLess(int rest_id, int tier, int level) {
	SetLastLevelPlayedReplay(rest_id, tier, level);
}

void FirebaseController::SetLastLevelPlayedWorldTour(int rest_id, int tier, int level) {
	SetUserProperty("LAST_LEVEL_PLAYED", "WT_" + GameAnalyticManager::GetLevelFormat(rest_id, tier, level));
}

// --- nothing calls these yet ---

void FirebaseController::TrackEvent(const std::string& eventName, const std::string& paramName, const std::string& paramValue) {
	TrackEvent(eventName, AnalyticDatas{{paramName, paramValue}});
}

void FirebaseController::TrackEvent(EVENT_NAME eventName, const AnalyticDatas& datas) {
	TrackEvent(std::string(NameOf(eventName)), datas);
}
