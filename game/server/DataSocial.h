#pragma once

#include "game/data/DataManagerBase.h"

// The accounts that the player has connected, and the chosen picture. Stays on this device, also through a logout: whoever
// logs out calls ForgetTokens. Tokens are locked, and never in the log.
class DataSocial : public DataManagerBase {
public:
	std::string GetStorageKeyPrefix() const override { return "social"; }

	// The social account.
	std::string GetFbId() { return GetString("fbId"); }
	void SetFbId(const std::string& id) { SetString("fbId", id); }
	std::string GetFbName() { return GetString("fbName"); }
	void SetFbName(const std::string& name) { SetString("fbName", name); }
	std::string GetFbToken() { return GetSecret("fbToken"); }
	void SetFbToken(const std::string& token) { SetSecret("fbToken", token); }
	// The platform's own account.
	std::string GetAppleId() { return GetString("appleId"); }
	void SetAppleId(const std::string& id) { SetString("appleId", id); }
	std::string GetAppleName() { return GetString("appleName"); }
	void SetAppleName(const std::string& name) { SetString("appleName", name); }
	std::string GetAppleToken() { return GetSecret("appleToken"); }
	void SetAppleToken(const std::string& token) { SetSecret("appleToken", token); }
	void ForgetTokens();

	// A row of TableUserAvatar. 0: none was chosen; -1: the picture of the connected account, which lies at the address.
	int GetAvatarId() { return GetInt("avatarId"); }
	void SetAvatarId(int id) { SetInt("avatarId", id); }
	std::string GetAvatarUrl() { return GetString("avatarUrl"); }
	void SetAvatarUrl(const std::string& url) { SetString("avatarUrl", url); }

private:
	std::string GetSecret(const std::string& key);
	void SetSecret(const std::string& key, const std::string& secret);
};
