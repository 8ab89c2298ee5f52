#pragma once

#include "engine/storage/Growth.h"

#include <optional>
#include <string>

struct APILoginResult;
struct SocialAccount;

// Whose progress lies on this phone, and which of two states of it counts. APIServerManager asks here at each login and push, and does what
// follows. The server has a file of that name, too: it compares the phone's state with its own, and lets phones forget deleted players.
//
// Each state of the progress knows from which pushes it has grown. The one that has all pushes of the other counts: so a phone takes what was
// played on another one, and a server that was restored from a backup takes the phone's. Where both have gone on, the one counts in which
// support has set something, and else the one that has come further; the other is gone. The player is asked only if a push, not a login, finds this.
//
// A phone has one owner at a time: an account's player, or a guest. Whoever logs out, or gives way to somebody else, leaves their progress here
// and finds it again, also when the server was silent. Only a new account takes along what is here: a guest's first one, or the owner's second
// one, of another kind. If an account has progress of its own, that counts, unless a guest's is further and the player picks it.
namespace WhoseProgress {
	// --- from which pushes the progress here has grown ---
	// The pushes of one run share a name. A run begins with each start of the game, and when other progress comes.
	void BeginRun();
	// All pushes so far, and the next one if something has changed since.
	Growth GetGrowth();
	// Notes the next push before it is sent. Should it or its answer get lost, the phone still knows all that the server may have.
	void BeginPush();
	// Notes that a letter from support has set the progress here: that counts on each phone.
	void NoteLetter(int mail);
	// The server lacks something that this phone had sent: it got lost, or the server was restored from a backup.
	bool IsServerBehind(const APILoginResult& login);

	// --- what somebody has left on this phone ---
	// The owner goes. Their progress, a full snapshot, stays here under the id of their account; a guest has none.
	void Leave(const std::string& owner, const std::string& snapshot);
	// Forgets it: they have it back, or something better, or were deleted. False when nothing of theirs was left.
	bool ForgetLeft(const std::string& account, int userId = 0);
	// After a logout the guest who was here before goes on, or somebody begins anew.
	void WelcomeGuest();

	// --- who signs in ---
	// The id of the account whose progress lies here; empty for a guest.
	std::string GetOwner(const APILoginResult& login);
	// Whoever signs in is the owner, maybe with the second of two accounts.
	bool IsOwner(const APILoginResult& login);
	// Somebody else signs in, and the owner's progress doesn't become theirs.
	bool IsOwnerLeaving(const APILoginResult& login);
	// What a login tells the server: whom this phone knows by that account, and from which pushes their progress here has grown.
	struct Known {
		int userId = 0; // the server's number for them; 0: they are new here
		Growth growth;
	};
	Known FindKnown(const SocialAccount& account);

	// --- which of two states counts ---
	// Progress that may replace what is here: the server's, or what whoever signs in had left on this phone. None when what is here goes on.
	struct Other {
		std::string documents; // as the server's copy has them; empty when they begin anew
		Growth growth;
	};
	std::optional<Other> FindOther(const APILoginResult& login);
	// Whether it replaces what is here. Nothing when only the player can say.
	std::optional<bool> IsTaken(const Other& other, const APILoginResult& login);
	// It was decided: the progress here is the other one from now on, or was preferred to it.
	void Follow(const Other& other, bool isTaken);
}
