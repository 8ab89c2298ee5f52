#pragma once

#include "engine/values/Clock.h"
#include "game/server/APIResultBase.h"
#include "game/server/DataSocial.h"

// New tokens, which are kept at once, whatever else the answer says.
struct APIRefreshTokenResult : APIResultBase {
	std::string accessToken;
	std::string refreshToken;
	// From now on we speak for whom they were given to.
	void TakeTokens() const;

protected:
	void Read(const Json& answer) override;
	void ReadTokens(const Json& answer);
};

// The answer to a login. Those that look like flags are set only when they are 1. Its tokens wait until the player owns the progress.
struct APILoginResult : APIRefreshTokenResult {
	// These two are known here, and no answer tells them.
	SocialAccount account; // that has signed in
	std::string left; // progress of theirs that waits on this device
	int userId = 0;
	std::string fullName;
	std::string allDatas; // the progress that the server has
	int needPull = 0;        // take it
	int needForcePush = 0;   // the server has none: send ours
	int showChoicePopup = 0; // the player must choose between this device's progress and the server's
	std::string syncLastTime;
	std::string syncSeen; // the push before, as far as the game knew that made the last one
	int syncCount = 0;    // of the pushes of this device until then; 0: another one made it
	int isChanged = 0;    // somebody has restored the progress by hand since
	std::string syncSetTime; // of the last push with progress that support had set
	int isDeleted = 0;             // in a refused answer: the player was deleted, maybe from another device
	int needCreateNewDeviceId = 0; // in a refused answer: the account is gone, begin anew with another id
	int firstLoginCloud = 0;       // this social account was never connected before
	int reloginAsNew = 0;          // in a refused answer: log in once more without a user id
	int avatar_id = 0;
	std::string avatar_url;
	DateTime serverTime = Clock::Now();
	std::string ref_code;
	std::string start_version; // of the app with which the account began: "1.4.2" or older means the old economy
	std::string user_type;
	int sync_other_device = 0;
	int is_banned = 0;
	std::string formerAccount; // of whoever has had this device until now, should the game not have heard of it
	std::string deletedCodes; // of players who have left progress here, and deleted their accounts elsewhere since

protected:
	void Read(const Json& answer) override;
};
