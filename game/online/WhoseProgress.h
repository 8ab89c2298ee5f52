#pragma once

#include "engine/storage/Growth.h"

#include <optional>
#include <string>

struct APILoginResult;
struct SocialAccount;

// Whose progress lies on this phone, and which of two states of it counts. APIServerManager asks here at each login and at each push, which is how
// progress gets to the server. The server has a file of that name, too, with its half of the rules.
//
// What becomes of my progress when …
//	- I play offline for a week: the next push takes all of it to the server.
//	- the answer to a push gets lost: nothing. The phone has noted what it sent.
//	- the server is restored from a backup: the phone sends everything again.
//	- I go on with my other phone: this one takes that over at its next login, also after months in a drawer.
//	- I go on with both, out of touch: the state with more restaurants and levels counts. The other is lost, with what was bought there. I'm asked
//	  only if a push finds this, and not a login.
//	- support sets something: that counts on all my phones.
//	- my sister connects her account here: she goes on with hers, or begins anew. Mine stays on this phone until I sign in again, also if the server
//	  never got it.
//	- she does so while I'm a guest, without an account: if hers is new or empty, she takes my progress along. Else she goes on with hers, unless mine
//	  has come further and she picks it; and once she logs out, mine is back.
//	- I delete my account on my other phone: this one forgets my progress at its next login, and says so. If I had logged out here, whoever plays
//	  here now notices nothing.
//
// All of it follows from two rules. Each state knows from which pushes it has grown, and the one that has all pushes of the other counts. And a phone
// has one owner at a time: an account's player, or a guest.
namespace WhoseProgress {
	// --- from which pushes the progress here has grown ---
	// The pushes of one run share a name. A run begins with each start of the game, and when it was decided which of two states counts.
	void BeginRun();
	// All pushes so far, and the next one if something has changed since that a player would miss.
	Growth GetGrowth();
	// Notes the next push before it is sent. Should it or its answer get lost, the phone still knows all that the server may have.
	// Make the push's text first, since this empties the journal, and its command afterwards, which tells what is noted here.
	void BeginPush();
	// Notes that a letter from support has set the progress here: that counts on each phone.
	void NoteLetter(int mail);
	// The server lacks something that this phone had sent: it got lost, or the server was restored from a backup.
	bool IsServerBehind(const APILoginResult& login);

	// --- what somebody has left on this phone ---
	// The owner goes. Their progress, a full snapshot, stays here under the id of their account, which is empty for a guest.
	void Leave(const std::string& owner, const std::string& snapshot);
	// Forgets it: they have it back, or something better, or it goes along to a new account, or they were deleted. False when there was none.
	bool ForgetLeft(const std::string& account, int userId = 0);
	// After a logout the guest who was here before goes on, or somebody begins anew.
	void WelcomeGuest();

	// --- who signs in ---
	// The id of the account whose progress lies here, also if only the server knows that; empty for a guest.
	std::string FindOwner(const APILoginResult& login);
	enum class Comer {
		Owner,        // of the progress here, maybe with the second of two accounts
		NewAccount,   // that a guest has just connected, and takes their progress along
		KnownAccount, // where a guest was until now, who must find their progress again
		Another,      // where another account's owner was until now, who must find theirs again
	};
	Comer Recognize(const APILoginResult& login);
	// What a login tells the server: whom this phone knows by that account, and from which pushes their progress here has grown.
	struct Known {
		int userId = 0; // the server's number for them; 0: they are new here
		Growth growth;
	};
	Known FindKnown(const SocialAccount& account);

	// --- which of two states counts ---
	// Progress that may replace what is here: the server's, or what whoever signs in had left on this phone.
	struct Other {
		std::string documents; // as the server's copy has them; empty when they begin anew
		Growth growth;
	};
	// What must be compared with the progress here before the login is completed. Nothing when the server has said what to do.
	std::optional<Other> FindOther(const APILoginResult& login);
	// Whether it replaces what is here. Nothing when only the player can say.
	std::optional<bool> Replaces(const Other& other, const APILoginResult& login);
	// It was decided: the other one takes the place of the progress here, or this was preferred to it.
	// Ask DataSyncUtils::CanRead before you take the server's: else the old progress would stay here, and count as grown from it.
	void Take(const Other& other);
	void Keep(const Other& other);
}
