#pragma once

#include "server/Regulars.h"

// Lists of players by their score, the best first. Whoever had a score before others stands above them. Regulars fill a list
// up to ten rows: for each further player one of them steps back, the strongest first.
namespace Server::Boards {
	constexpr int PAGE = 50; // rows

	struct Board {
		int contest;    // its id, or a restaurant
		int list;       // one of it
		int finalScore; // of the strongest regular, at the end
		Period time;
	};

	// Nothing happens when the player has as much already.
	void Raise(Call& call, const Board& board, int player, int score);
	void Add(Call& call, const Board& board, int player, int points);
	// 0 without one.
	int GetScore(Call& call, const Board& board, int player);

	// So many look at it that what is made of it may be some seconds old.
	bool IsLong(Call& call, const Board& board);
	// [{"user_id", "score", "rank"}]. The first page is 0.
	Json GetPage(Call& call, const Board& board, int page = 0);

	struct Place {
		int score;
		int rank; // from 1
	};
	// Whoever isn't on the list gets the place that this score would have.
	Place Find(Call& call, const Board& board, int player, int score = 0);

	struct Team {
		int id;
		int score; // of all its members, also regulars; no more than the game can count
	};
	// Those in which somebody has a score, the best first.
	std::vector<Team> RankTeams(Call& call, const Board& board);
}
