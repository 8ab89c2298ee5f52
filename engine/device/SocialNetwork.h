#pragma once

#include "engine/core/Action.h"
#include "engine/storage/Json.h"

#include <string>
#include <vector>

// The social network with which players sign in and find their friends, played by a stand-in. Its accounts, with their friends
// and the requests that wait for them, stand in the text resource "SocialNetwork". Every answer takes half a second,
// or as long as Http::SetDelay says.
// Device::GetCalls keeps what it is asked, and Device::SetAnswer refuses: "SignIn" (the player closes the network's window) and
// "AskSocialNetwork" (nobody answers).
namespace SocialNetwork {
	// Also after the game was closed.
	bool IsSignedIn();
	// To let the game read these things. False when the player doesn't want to.
	void SignIn(const std::vector<std::string>& permissions, Action<bool> onDone);
	void SignOut();
	// Who has signed in, by the account's id. Empty for nobody, as the token is.
	std::string GetAccount();
	// Proves it to others: the same on all devices of one account. The word of its owner comes behind a dot, so they can tell that an
	// account has got one since.
	std::string GetToken();

	// Reads what the query names: "me?fields=id,name", "me/friends?after=100", "me/apprequests". Null beside an error's text.
	void Get(const std::string& query, Action<Json, std::string> onAnswer);
	// Takes away a request that was answered.
	void Delete(const std::string& id, Action<Json, std::string> onAnswer);

	// The network's own window, which sends a request to accounts: {"to": [their ids]}, or an error when the player closes it
	// ("SendAppRequest" refuses).
	struct Request {
		std::string title;
		std::string message;
		std::vector<std::string> to;
		std::string data; // of the game
	};
	void Send(const Request& request, Action<Json, std::string> onAnswer);

	// Who holds the phone: "ben", or "ben:pancake" with a word that only Ben knows. Until somebody says so, or for an empty text, it
	// is an account of the device's own, without a name or friends.
	void SetAccount(const std::string& account);
	// Somebody has signed in, and it is another account than the one that SetAccount named.
	bool IsOtherNamed();
}
