#pragma once

#include "engine/core/Action.h"
#include "game/foundation/SingletonPersistent.h"

#include <string>

// Learns from the attribution service where the player came from, and asks it for links by which players invite others.
class AppsFlyerManager : public SingletonPersistent<AppsFlyerManager> {
	COMPONENT(AppsFlyerManager, SingletonPersistent<AppsFlyerManager>)
public:
	// Calls back with the player's own link, some time later or never. Who asks last gets it.
	void NeedGenerateUserInviteLink(Action<std::string> onCreated);
};
