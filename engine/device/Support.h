#pragma once

#include "engine/core/Action.h"
#include "engine/core/Members.h"

#include <map>
#include <string>

// Who asks, as the people of the support see it.
struct SupportUser {
	std::string id;
	std::string name;
	std::string tag; // the kind of player
	std::map<std::string, std::string> values; // the game's own
	std::string pushToken; // by which answers are announced while the game is closed
	RECORD(id, name, tag, values)
};

// How a talk begins.
struct SupportChat {
	std::string welcome; // the first words, if they aren't the service's own
	std::string story;   // what the bot asks about; empty: nothing special
	bool isForHuman = false;     // somebody answers, rather than the bot
	bool hasHumanButton = true;  // the bot's page leads to somebody, too
	RECORD(welcome, story, isForHuman, hasHumanButton)
};

// The customer support: frequent questions, and a talk with a bot or somebody who can help. It is played by a stand-in without
// people. In place of its pages the game's own screens show a notice, when onPage tells them. Device::GetCalls keeps what was
// opened.
namespace Support {
	// The key and the numbers name the game's account there.
	void Start(const std::string& key, const std::string& domain, const std::string& appId);
	extern Listeners<> onReady;
	void SetUser(const SupportUser& user);

	// How many answers wait to be read: now, and whenever that changes.
	void WatchMessages();
	extern Listeners<int> onMessages;

	// All frequent questions, from which the talk is one tap away; or the answer to one of them.
	void ShowQuestions(const SupportChat& chat);
	void ShowQuestion(const std::string& id);
	// Opens the talk. All messages count as read then.
	void ShowChat(const SupportChat& chat);
	extern Listeners<> onFormSent;
	extern Listeners<> onChatOpened;
	extern Listeners<> onChatClosed;

	// --- for the notice ---
	extern Listeners<SupportChat> onPage;
	// The player writes, or closes it.
	void Write();
	void Close();

	// --- for tests ---
	void SetUnread(int count);
	const SupportUser& GetUser();
}
