#pragma once

#include "engine/storage/Growth.h"
#include "server/Call.h"

// Whose progress the server takes and gives: who plays on a device or with an account, and whether the phone's state counts or the one here.
// The game has a file of that name, too. It tells from beginning to end what becomes of a player's progress: read it first.
namespace Server::WhoseProgress {
	// --- who is it? ---
	// Refuses a player who was deleted, maybe from another phone. This one then forgets their progress.
	void CheckDeleted(Call& call);
	// The player who signs in by the device alone.
	int FindGuest(Call& call, const std::string& device);
	// The player to whom a new account belongs from now on: whoever plays on the phone, or somebody new.
	int FindFirstOwner(Call& call, int accountType, const std::string& device);

	// --- which progress counts? ---
	// From which changes the phone's progress has grown, as it tells with each login and push.
	Growth ReadGrowth(const Call& call, const Json& save);
	// What the answer to a login asks of the phone: "need_force_push" to send everything, "need_pull" to take what is here, "show_choice_popup"
	// to compare both, seldom with a question. Empty: it goes on with its own.
	std::string GetTask(const Json& save, const Growth& phone);
	// Whether a push replaces what is here. Else the phone signs in anew, which settles it without a question, or the player chooses.
	enum class PushVerdict { Taken, NeedsLogin, PlayerChooses };
	// A push with everything always fits. One with changes alone fits only on the save that the phone knows.
	PushVerdict JudgePush(const Json& save, const Growth& phone, bool fits);
}
