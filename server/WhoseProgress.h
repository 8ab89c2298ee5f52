#pragma once

#include "engine/storage/Growth.h"
#include "server/Call.h"

// Whose progress the server takes and gives. A login asks who plays on a device or with an account, and what becomes of the progress on the
// phone; a push asks whether it may replace what is here. The game has a file of that name, too: it says what a phone does with the answers.
namespace Server::WhoseProgress {
	// --- who is it? ---
	// Refuses a phone whose player has deleted the account, maybe from another phone.
	void CheckDeleted(Call& call);
	// The player whom the device alone opens.
	int FindGuest(Call& call, const std::string& device);
	// The player to whom an account belongs from now on, which nobody had connected before.
	int FindFirstOwner(Call& call, int accountType, const std::string& device);

	// --- which progress counts? ---
	// The flag in the answer to a login that says what the phone does: "need_force_push", "need_pull", "show_choice_popup". Empty: it goes on.
	std::string GetTask(const Json& save, const Growth& phone);
	enum class PushVerdict { Taken, NeedsLogin, PlayerChooses };
	// Changes alone fit only on the push that the phone has made before: one that has everything fits always.
	PushVerdict JudgePush(const Json& save, const Growth& phone, bool fits);
}
