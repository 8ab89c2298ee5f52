#pragma once

#include "server/Teams.h"

// The three teams of the regulars, open to everybody, so that who plays alone has company, too. Regulars say hello and answer
// calls for help, but only while no other player of the team is there, and at once: nothing runs by a timer. They never ask
// for anything themselves.
namespace Server::RegularTeams {
	// Somebody has joined.
	void Welcome(Call& call, int player, int team);
	// Whoever asks has called for help with this entry.
	void Help(Call& call, int team, Teams::Entry kind, int entry);
	// What a regulars' team says of itself, in the language of whoever asks. Others keep their words.
	void Translate(Call& call, Json& team);
}
