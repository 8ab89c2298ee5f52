#pragma once

#include "engine/core/Action.h"

#include <optional>
#include <string>

// Who the player is for the maker of the phone.
struct PlatformAccount {
	std::string id;
	std::string name;  // only the first time, and only if the player tells it
	std::string token; // proves it to others
};

// Signs in with the account that the phone itself has. The platforms that this game is built for don't offer it, so only tests
// have one. Both operations bring the account, or else why there is none.
class PlatformSignIn {
public:
	using Answer = Action<std::optional<PlatformAccount>, std::string>;

	virtual ~PlatformSignIn() = default;
	// Without asking the player.
	virtual void SignInQuietly(Answer onDone) = 0;
	virtual void SignIn(Answer onDone) = 0;
};
