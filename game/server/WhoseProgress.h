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
// support has set something, and else the one that has come further. The player is only asked when a push finds that out, amid the game.
//
// A phone has one owner at a time: an account's player, or a guest. Whoever logs out, or gives way to somebody else, leaves their progress here
// and finds it again, also when the server was silent. Only a guest who connects a new account takes theirs along. If the account has progress
// of its own, the further one counts, but a guest's replaces it only when the player says so.
namespace WhoseProgress {
	// --- from which pushes the progress here has grown ---
	// The next pushes get a name of their own: with each start of the game, and whenever other progress comes.
	void BeginRun();
	// With what has changed since the last push.
	Growth GetGrowth();
	// All that has changed so far is about to be sent, whether or not it will arrive.
	void BeginPush();
	// Support has changed it by a letter: that counts on each phone.
	void NoteLetter(int mail);
	// The server has less than this phone had sent: it was restored from a backup.
	bool IsServerBehind(const APILoginResult& login);

	// --- what this phone has of whoever signs in ---
	struct Known {
		int userId = 0; // the server's number for them; 0: they haven't met
		Growth growth;
	};
	Known FindKnown(const SocialAccount& account);

	// --- what the answer to a login leads to ---
	// Progress that may take the place of what is here: the server's, or what somebody had left on this phone.
	struct Other {
		std::string documents; // as the server's copy has them; empty when they begin anew
		Growth growth;
	};
	std::optional<Other> FindOther(const APILoginResult& login);
	// Whether it does so. Nothing when only the player can say.
	std::optional<bool> IsTaken(const Other& other, const APILoginResult& login);
	// The progress that goes on here is now the other one, or has grown from both.
	void Follow(const Other& other, bool isTaken);

	// --- from one owner to the next ---
	// Whose progress lies here. The server may have made a guest's that of an account, while its answer was lost.
	std::string GetOwner(const APILoginResult& login);
	// Whoever signs in is the owner, maybe with the second of two accounts.
	bool IsOwner(const APILoginResult& login);
	// The progress here stays with its owner, and doesn't become that of whoever signs in.
	bool IsLeft(const APILoginResult& login);
	// The owner goes, and finds this snapshot again, which is a full one.
	void Leave(const std::string& owner, const std::string& snapshot);
	// Whoever signs in has their progress back, or something better. False when nothing of theirs was left here.
	bool ForgetLeft(const std::string& account, int userId = 0);
	// Nobody is signed in any more: the guest who was here before goes on, or somebody begins anew.
	void WelcomeGuest();
}
