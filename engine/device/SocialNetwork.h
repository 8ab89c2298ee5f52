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
	// A player who has signed in stays so when the game is closed.
	bool IsSignedIn();
	// Asks the player to sign in and to let the game read these things. False when they don't want to.
	void SignIn(const std::vector<std::string>& permissions, Action<bool> onDone);
	void SignOut();
	// Who has signed in, by the account's id. Empty for nobody, as the token is.
	std::string GetAccount();
	// Proves to others who has signed in; the same on all devices of one account. When the account has a word, its proof follows
	// behind a dot: the part before the dot stays the same when an account gets a word.
	std::string GetToken();

	// Reads what the query names: "me?fields=id,name", "me/friends?after=100", "me/apprequests". Answers with it, or with null and an
	// error's text.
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
	// Whether somebody has signed in with another account than SetAccount has named.
	bool IsOtherNamed();
}
