#pragma once

#include <string>

struct APILoginResult;

// What players hadn't sent when they logged out here, or connected an account with other progress: the server may have been out of
// order. It stays on this device, and takes the place of the server's copy once they come back, unless the server has got something
// newer meanwhile that has come as far.
namespace UnsentProgress {
	// In place of an account: the player's number must do. Older games didn't note more.
	inline constexpr const char* UNKNOWN = "?";
	// Notes that of the player who is about to leave: a full snapshot, as DataSyncUtils makes it. Nothing of an empty one. Guests have
	// no account.
	void Keep(const std::string& snapshot, const std::string& account = "");
	// For a player who signs in. Empty when the server has something as good.
	std::string Find(const APILoginResult& login);
	// The player is back: what was kept has been taken over, or left in favour of something better.
	void Forget(int player);
}
