#pragma once

#include "engine/core/Routine.h"
#include "engine/values/Vector.h"
#include "game/level/PREVIOUS_GAMEPLAY_STATE.h"

#include <map>
#include <string>

class Node;

// How a level went.
struct LevelReport {
	PREVIOUS_GAMEPLAY_STATE end = PREVIOUS_GAMEPLAY_STATE::_COUNT;
	bool isWon = false;
	int score = 0; // of what the goal counts
	int goal = 0;
	int coins = 0;
	int combo = 0; // of the coins, for quick serves
	int shown = 0; // coins that the result counts up
	int served = 0;
	int burnt = 0;
	int trashed = 0;
	int left = 0; // without their whole order
	double seconds = 0;
	float waiting = 0;   // guests at a time, on average
	float lowest = 1;    // of all bars of patience
	std::string touches; // each with its moment
};

// What a player does all the time.
enum class Habit { Cooks, StandsStill, LetsBurn, ThrowsAway };

// Plays levels of the Sunny Diner as somebody would who knows the kitchen but doesn't think ahead: sees the orders, cooks only
// what was ordered, and touches one thing after the other. It changes nothing by itself; everything goes through the screen.
class ModestPlayer {
public:
	// Seconds from one touch to the next.
	explicit ModestPlayer(float pace, Habit habit = Habit::Cooks) : pace(pace), habit(habit) {}

	// Plays the level that has just begun, until it is won or lost. Declines all offers.
	Routine Play(LevelReport& report);

private:
	void Look(LevelReport& report);
	// Each touches at most one thing, and says whether it did.
	bool Act();
	bool ServeSomething();
	bool SaveFood();
	bool AddTopping();
	bool CookSomething();
	bool ThrowAwayBurnt();
	bool Touch(const std::string& item, const std::string& state = {});
	int CountWanted(const std::string& dish) const;
	int CountWantedBurgers() const;

	const float pace;
	const Habit habit;
	std::map<std::string, int> wanted; // dishes in the bubbles
	std::string touched;
	Vector2 finger;
};
