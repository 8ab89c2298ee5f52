#pragma once

#include <string>

// What players hadn't sent when they logged out here, or connected an account with other progress: the server may have been out of
// order. It stays on this device, and takes the place of the server's copy once they come back, unless the server has got something
// newer meanwhile.
namespace UnsentProgress {
	// Notes that of the player who is about to leave: a full snapshot, as DataSyncUtils makes it. Nothing of an empty one.
	void Keep(const std::string& snapshot);
	// For a player who signs in, and whose progress the server last took at this time. Empty when it has everything.
	std::string Find(int player, const std::string& lastTime);
}
