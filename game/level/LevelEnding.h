#pragma once

// How a level went that was won.
struct LevelWin {
	int restaurant;
	int level;
	int stage;
	int coins;
	int customers;
};

// What the end of a level brings, as far as its kind decides. A new kind gets its record in game/results/LevelEnding.cpp.
struct LevelEnding {
	// They show the result.
	const char* winPopup;
	const char* losePopup;
	// It counts for the restaurants: the server and the quests hear of it.
	bool isOfMap = false;
	// A lost level costs a heart, and so does one that is given up.
	void (*subHeart)();
	// They are unlimited at the moment, so it costs none.
	bool (*areHeartsFree)();
	// The player's progress. True: this win brought the last key that the next restaurant needs.
	bool (*bookWin)(const LevelWin& win) = [](const LevelWin&) { return false; };
	void (*bookLoss)(int restaurant) = [](int) {};

	// Of the level being played.
	static LevelEnding Get();
};
