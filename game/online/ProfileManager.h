#pragma once

#include "engine/core/Action.h"
#include "game/foundation/OfPlayer.h"

#include <string>

// The rules of the player's name and picture: when to ask for them, which names are good, and how they reach the server.
class ProfileManager {
public:
	static constexpr const char* defaultName = "Chef";

	// The player has yet to choose a name, and wasn't asked since the last login.
	static bool NeedShowChangeProfile();
	// The same, and always for players who still have the default name.
	static bool NeedShowChangeProfile2();
	// The popup was shown by itself; a login or logout takes that back.
	static void SetHaveShowPopup(bool isShown);

	// Whether this is the default name, in capitals or not.
	static bool IsDefaultName(const std::string& name);
	// By this rule players are asked for a name. Which ones they may then type, ProfileController decides by the settings.
	static bool IsValidName(const std::string& name);
	static bool IsUserChangedName();
	static void UserChangeNameCount();

	// Sends name and picture to the server.
	static void PushProfileData(const std::string& name, int avatarId, const std::string& avatarUrl, Action<> onSuccess = {}, Action<> onError = {});
	// Sends them if the server still lacks them, as SetNeedRetryPushData has noted. Called after a login, and once there is a network.
	static void NeedCheckAndDoRetryPush();
	static bool NeedRetryPushProfileData();
	static void SetNeedRetryPushData(bool isNeeded);

private:
	static inline OfPlayer<bool> haveShowProfilePopup;
};
