#include "game/analytics/AppsFlyerManager.h"

#include "engine/device/Attribution.h"
#include "game/analytics/FirebaseController.h"
#include "game/data/DataLoginUtils.h"
#include "game/foundation/Logger.h"
#include "game/services/InviteManager.h"

REGISTER(AppsFlyerManager)

void AppsFlyerManager::OnStart() {
	Logger::Instance()->Debug<AppsFlyerManager>("Start");
	Attribution::onInstalled.Add(this, &AppsFlyerManager::onConversionDataSuccess);
	Attribution::onOpened.Add(this, &AppsFlyerManager::onAppOpenAttribution);
	Attribution::onFailed.Add(this, &AppsFlyerManager::onConversionDataFail);
	Attribution::onInviteLink.Add(this, &AppsFlyerManager::onInviteLinkGenerated);
	Attribution::Start(devKey, appID);
}

// --- where the player came from ---

void AppsFlyerManager::onConversionDataSuccess(const std::string& conversionData) {
	Logger::Instance()->Debug<AppsFlyerManager>("onConversionDataSuccess {0}", conversionData);
	ReadReport(conversionData);
}

void AppsFlyerManager::onAppOpenAttribution(const std::string& attributionData) {
	Logger::Instance()->Debug<AppsFlyerManager>("onAppOpenAttribution {0}", attributionData);
	ReadReport(attributionData);
}

void AppsFlyerManager::onConversionDataFail(const std::string& error) {
	Logger::Instance()->Debug<AppsFlyerManager>("onConversionDataFail {0}", error);
}

void AppsFlyerManager::ReadReport(const std::string& text) {
	Json report;
	try {
		report = Json::Parse(text);
	} catch (const JsonError& error) {
		Logger::Instance()->Debug<AppsFlyerManager>("The report can't be read: {0}", error.what());
	}
	if (report.Has("ref_code") && report["ref_code"].IsNull()) {
		return; // a report that isn't complete
	}
	CheckInvitedByRefCode(report);
	SetCampainIdProperty(report);
}

// A player who opens his own link isn't invited by anybody.
void AppsFlyerManager::CheckInvitedByRefCode(const Json& report) {
	std::string code = report["ref_code"].Text();
	if (!code.empty() && code != DataLoginUtils::GetReferralCode()) {
		InviteManager::SetInvitedByRefCode(code);
	}
}

void AppsFlyerManager::SetCampainIdProperty(const Json& report) {
	Logger::Instance()->Debug<AppsFlyerManager>("SetCampainIdProperty");
	constexpr std::pair<const char*, const char*> properties[] = {
		{"campaign_id", "ADS_CAMPAIGN_ID"}, {"adgroup_id", "ADS_GROUP_ID"}, {"adset_id", "ADS_SET_ID"}};
	for (const auto& [member, property] : properties) {
		std::string id = report[member].Text();
		if (!id.empty()) {
			FirebaseController::SetUserProperty(property, id);
		}
	}
}

// --- links for friends ---

void AppsFlyerManager::NeedGenerateUserInviteLink(Action<std::string> onCreated) {
	Logger::Instance()->Debug<AppsFlyerManager>("NeedGenerateUserInviteLink");
	onInviteLinkCallBack = std::move(onCreated);
	Attribution::MakeInviteLink({{"user_id", std::to_string(DataLoginUtils::GetSyncUserId())}, {"ref_code", DataLoginUtils::GetReferralCode()},
		{"os", "android"}});
}

void AppsFlyerManager::InvokeGenerateLinkCallBack(const std::string& link) {
	std::exchange(onInviteLinkCallBack, {})(link);
}
