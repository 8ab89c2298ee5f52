#pragma once

#include "game/data/DataManagerBase.h"
#include "game/data/LOGIN_TYPE.h"

// With which a player signs in at the game server. A guest has none.
struct SocialAccount {
	LOGIN_TYPE type = LOGIN_TYPE::DEVICE;
	std::string id;
	std::string name;
	std::string token; // proves whose it is
	std::string picture; // its address
	std::string email;
};

// The account of whoever owns the progress on this device, and the chosen picture. Never part of the cloud save. Tokens are locked, and
// never in the log.
class DataSocial : public DataManagerBase {
public:
	std::string GetStorageKeyPrefix() const override { return "social"; }

	// The account also decides how the game signs in. One that is about to be connected is set once the server has agreed.
	SocialAccount GetAccount();
	void SetAccount(const SocialAccount& account);

	// The account at the social network; empty for guests and for accounts of the platform.
	std::string GetFbId() { return GetString("fbId"); }
	std::string GetFbName() { return GetString("fbName"); }

	// A row of TableUserAvatar. 0: none was chosen; -1: the picture of the connected account, which lies at the address.
	int GetAvatarId() { return GetInt("avatarId"); }
	void SetAvatarId(int id) { SetInt("avatarId", id); }
	std::string GetAvatarUrl() { return GetString("avatarUrl"); }
	void SetAvatarUrl(const std::string& url) { SetString("avatarUrl", url); }

private:
	std::string GetSecret(const std::string& key);
	void SetSecret(const std::string& key, const std::string& secret);

	// --- nothing calls these yet ---
public:
	// Proves to the game server whose the social account is.
	std::string GetFbToken() { return GetSecret("fbToken"); }
	// The platform's own account.
	std::string GetAppleId() { return GetString("appleId"); }
	std::string GetAppleName() { return GetString("appleName"); }
	std::string GetAppleToken() { return GetSecret("appleToken"); }
};
