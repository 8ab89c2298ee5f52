#pragma once

#include "server/Call.h"

#include <map>

// Teams: who is in which, who leads it, and what its chat says. Everybody may join an open one; a closed one is asked, and its
// leader or a moderator answers, unless one of them has invited the player.
namespace Server::Teams {
	constexpr int MOST_MEMBERS = 50;
	// What the game tells the player when a command was refused.
	constexpr const char* FAILED = "Social/UNEXPECTED_ERROR_MSG";

	// The player's team; 0 without one.
	int Find(Call& call, int player);
	enum class Role { Member, Moderator, Leader };
	Role GetRole(Call& call, int player);
	// The team of whoever asks, which must be the one that the form names. Some things only those may do who lead it.
	int Check(Call& call, Role least = Role::Member);

	// Whether somebody may do it is up to the command; here it is done, and the team hears of it.
	void Enter(Call& call, int player, int team);
	// Nothing happens without a team. A leader is followed by somebody else, and an empty team is gone. Who leaves for another
	// team doesn't hear of it: that game would think it has lost the new one.
	void Leave(Call& call, int player, bool isForAnother = false);

	// As the game knows a team: with how the player stands to it. Null without it.
	Json Describe(Call& call, int team);
	// What its members have done in the latest team quest, by their numbers.
	std::map<int, int> GetQuestPoints(Call& call, int team);
	// Where it will play next: once a quest has results, the game has congratulated its players.
	int GetNextLeague(Call& call, int team, int league);

	// Kinds of entries in a team's chat.
	enum Entry { TALK = -1, HEART = 0, BOOST = 1, ASKS_TO_JOIN = 5, JOINED = 6, LEFT = 7, NEW_RESTAURANT = 8, MODERATOR = 10, COIN = 11 };
	struct Words {
		Entry kind = TALK;
		std::string text;
		int object = 0;   // the booster or the restaurant that it is about
		double hours = 0; // for which a call for help stands
		int sticker = 0;
		int stickerKind = 0;
	};
	// Writes into the chat in the player's name, and tells the team. Gives the entry's number.
	int Write(Call& call, int player, int team, const Words& words);
	// The player needs no help any more.
	void TakeCallsBack(Call& call, int player, int team);
	// The player, who has asked to join a team, wants it no more or has got an answer.
	void TakeRequestBack(Call& call, int player);
	// Tells the team what has changed in an entry, and gives that.
	Json TellChange(Call& call, int entry, int team);
}
