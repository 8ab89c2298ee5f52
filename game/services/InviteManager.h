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
	// Tells the server who invited this player, if anybody did.
	static void SendAPIInviteSetInviteMe();
	// Makes the player's own link for invitations, and has the server keep it, unless there is one.
	static void NeedCreateAndSaveInviteLink();
	// Ask the server who invited this player, and who came through this player's invitations.
	static void FetchInviteMeData();
	static void FetchInviteClaimData();
	// Another scene has opened. Each return from a level counts for when players are told about invitations.
	static void IncreaseMapCount(const std::string& sceneBefore);
};
