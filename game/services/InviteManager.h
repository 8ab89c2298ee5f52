#pragma once

#include <string>

// Players who invite others, and what both get for it.
class InviteManager {
public:
	// This player came through the invitation with that code.
	static void SetInvitedByRefCode(const std::string& refCode);
	// Asks the server who invited this player.
	static void FetchInviteMeData();
};
