#pragma once

#include "engine/core/Action.h"
#include "engine/storage/Json.h"
#include "game/foundation/SingletonPersistent.h"

#include <string>

// Learns from the attribution service where the player came from, and asks it for links by which players invite others.
class AppsFlyerManager : public SingletonPersistent<AppsFlyerManager> {
	std::string devKey; // of the makers' account there
	std::string appID;  // in the store
	COMPONENT(AppsFlyerManager, SingletonPersistent<AppsFlyerManager>, devKey, appID)
public:
	// Calls back with the player's own link once it is made, or never. A later call replaces the callback of an earlier one.
	void NeedGenerateUserInviteLink(Action<std::string> onCreated);
	// Calls that callback with this link.
	void InvokeGenerateLinkCallBack(const std::string& link);

protected:
	void OnStart() override;

private:
	void onConversionDataSuccess(const std::string& conversionData);
	void onAppOpenAttribution(const std::string& attributionData);
	void onConversionDataFail(const std::string& error);
	void onInviteLinkGenerated(const std::string& link) { InvokeGenerateLinkCallBack(link); }
	static void ReadReport(const std::string& text);
	static void CheckInvitedByRefCode(const Json& report);
	static void SetCampainIdProperty(const Json& report);

	Action<std::string> onInviteLinkCallBack;
};
