#pragma once

#include "tests/play/skills/EarnedKitchen.h"

#include <atomic>
#include <vector>

// Somebody plays a stage for the first time, without boosters.
struct Try {
	Stage stage;
	float pace = 1; // seconds a touch
	int number = 1; // the same one goes the same way each time
};

// How that went.
struct Outcome {
	std::atomic<bool> isOver = false;
	bool isWon = false;
	float reached = 0; // of the goal
};

// Many hands that play in one restaurant at once, one on each core. It is opened once, without the map; then each of them gets
// a copy of the running game for itself, so none changes what another one finds.
class Crowd {
public:
	// Begins at once. All tries are of one restaurant.
	explicit Crowd(const std::vector<Try>& tries);
	~Crowd();
	Crowd(const Crowd&) = delete;
	Crowd& operator=(const Crowd&) = delete;

	// Waits for the end of that try. Raises an Error when the game didn't reach it.
	const Outcome& Get(size_t index);

private:
	const std::vector<Try> tries;
	Outcome* outcomes; // of all tries; the copies write there, too
	int game;          // the process in which the restaurant is open; 0: it has ended
};
