#pragma once

#include "engine/storage/Growth.h"

#include <optional>
#include <string>

struct APILoginResult;
struct SocialAccount;

// Whose progress lies on this phone, and which of two states of it counts. APIServerManager asks here at each login and push, and does what
// follows. The server has a file of that name, too, with its half of the rules.
//
// Each state of the progress knows from which pushes it has grown: the one that has all pushes of the other counts. A phone has one owner at a
// time: an account's player, or a guest. So this becomes of my progress when …
//	- I play offline for a week: the next push takes all of it to the server.
//	- an answer gets lost: the phone has noted the push before it was sent. It still has all that the server has, and goes on.
//	- the server is restored from a backup: the phone has all that is there, and more. It sends everything again.
//	- I play on with my other phone: this one takes that over at its next login.
//	- I play on with both, out of touch: the state counts in which support has set something, else the one that has come further. The other
//	  is gone. I'm asked only if a push, not a login, finds this.
//	- my sister connects her account here: she goes on with her own progress, or begins anew. Mine stays on this phone under my account, and I
//	  find it when I sign in again, also if the server never got it. Only an account of another kind than mine counts as my second one.
//	- she does so while I'm a guest: a new account takes my progress along. If hers has progress, that counts, unless mine is further and she
//	  picks it; and I find mine again when she logs out.
//	- I delete my account on my other phone: the server refuses the next login here. This phone forgets my progress, too, and says so.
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
	// Whether what is here must be compared with other progress before the login is completed. Otherwise the server's answer says what to do.
	bool IsChoiceDue(const APILoginResult& login);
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
