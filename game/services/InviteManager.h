#pragma once

#include <string>

// Players who invite others, and what both get for it.
class InviteManager {
public:
	// This player came through the invitation with that code.
	static void SetInvitedByRefCode(const std::string& refCode);
	// Players can invite others.
	static bool IsEnable();
	// The link that they send; empty before it is made.
	static std::string GetMyShortLink();
	// Asks the server who invited this player.
	static void FetchInviteMeData();
};
