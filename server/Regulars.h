#pragma once

#include "server/Calendar.h"
#include "server/Call.h"

// Nine players of the server's own, the guests of the game, so that whoever plays alone meets somebody. Their numbers, 1 to 9,
// tell how strong they are. Find them by these: in older data folders other players have their ids. They have no device and
// no account, so nobody can be them.
namespace Server::Regulars {
	constexpr int COUNT = 9;

	// Number 1 comes first.
	std::vector<int> GetPlayers(Call& call);
	// 0 for everybody else.
	int GetNumber(Call& call, int player);

	// Nobody stores what they do in a contest. It follows from the time, so it grows while nobody plays, and the strongest
	// reaches the final score at the end.
	int GetScore(int number, int finalScore, const Period& time, DateTime now);
}
