#pragma once

#include "engine/core/Routine.h"

#include <string>

// Plays as somebody does who has just found the game, day after day. On the screen it does what most players do: it takes
// what the green button offers, looks once a day behind every button of the map, buys upgrades, and closes the rest. It knows
// no popup by its name, so a new one needs no line here; it only needs to look like the others. For a stage that it has lost twice
// it takes its boosters.
//
//	brindle_player 10 1.2 --headless --fast --data FOLDER
//
// plays until ten levels are passed, each day in a run of its own, and prints a line for each of them. It touches something every
// 1.2 seconds. With a folder for pictures after that number, it leaves two of each level there, and one of the map.
class LongPlayer {
public:
	// How a day ends, as the program's exit code.
	static constexpr int HAS_ARRIVED = 0;
	static constexpr int SLEEPS = 3;

	// From the first screen until the player has enough for today, or so many levels are passed in all restaurants, with a touch
	// every so many seconds, and now and then a tired one. Raises an Error when the game gets stuck, an error was logged, or
	// something that was reached is gone. Without a folder there are no pictures.
	static Routine PlayDay(int day, int levels, float pace, std::string pictures);
	static void PrintHead();
	// Of the player whose progress lies in that folder; 0 for a new one.
	static int GetLastDay(const std::string& data);
};
