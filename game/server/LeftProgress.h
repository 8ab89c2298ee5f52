#pragma once

#include <string>

struct APILoginResult;

// What everybody had who has left this phone: they have logged out, or somebody else's progress took the place of theirs. It stays here
// under their account until they are back. Mostly the server has it, too. But it may have been out of order when they left, or fall
// back to a backup from before that.
namespace LeftProgress {
	// Notes that of the owner, who is about to leave: a full snapshot, as DataSyncUtils makes it. A guest's account is empty.
	void Keep(const std::string& account, const std::string& snapshot);
	bool Has(const std::string& account);
	// For who signs in. Empty when the server has something as good.
	std::string Find(const APILoginResult& login);
	// They are back: what was kept has been taken over, or left in favour of something better.
	void Forget(const APILoginResult& login);

	// By these the server knows the players who have left an account here: "447EBF48,D434804B".
	std::string GetCodes();
	// Some of them have deleted it since.
	void ForgetCodes(const std::string& codes);
}
