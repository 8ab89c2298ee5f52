#pragma once

#include "server/Call.h"

// What proves who asks. An access token goes along with every command and is good for a day; with the refresh token the game
// gets new ones. Only their digests are kept.
namespace Server::Tokens {
	Visitor Find(GameServer& server, const std::string& token);
	// Puts two new ones into the answer, and returns the digest of the access token.
	std::string Give(Call& call, int player, const std::string& device);
	// Whether other devices have signed in to this player, too.
	bool HasOtherDevice(Call& call, int player, const std::string& device);
}
