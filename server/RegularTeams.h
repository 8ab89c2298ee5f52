#pragma once

#include "server/Teams.h"

// The three teams of the regulars, open to everybody, so that who plays alone has company, too. Regulars say hello and answer
// calls for help, but only while no other player of the team is there, and at once: nothing runs by a timer. They never ask
// for anything themselves.
namespace Server::RegularTeams {
	// Says hello to a player who has joined.
	void Welcome(Call& call, int player, int team);
	// Answers the player who asks, and has called for help with this entry.
	void Help(Call& call, int team, Teams::Entry kind, int entry);
	// Puts what a regulars' team says of itself into the language of the player who asks. Other teams keep their words.
	void Translate(Call& call, Json& team);
}
