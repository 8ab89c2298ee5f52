#include "server/Regulars.h"

#include <algorithm>

using namespace Server;

std::vector<int> Regulars::GetPlayers(Call& call) {
	std::vector<int> players;
	for (const Json& row : call.database.Rows("SELECT id FROM players WHERE regular > 0 ORDER BY regular").Items()) {
		players.push_back(row["id"].Int());
	}
	return players;
}

int Regulars::GetNumber(Call& call, int player) {
	return call.database.Row("SELECT regular FROM players WHERE id = ?", {player})["regular"].Int();
}

int Regulars::GetScore(int number, int finalScore, const Period& time, DateTime now) {
	if (now >= time.to) {
		return number * finalScore / COUNT;
	}
	auto seconds = [&](DateTime moment) { return std::max(int64_t(0), (moment - time.from).Ticks() / TimeSpan::TicksPerSecond); };
	return int(number * finalScore * seconds(now) / (COUNT * seconds(time.to)));
}
