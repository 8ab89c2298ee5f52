#pragma once

#include "engine/core/Routine.h"
#include "engine/values/Vector.h"
#include "game/level/PREVIOUS_GAMEPLAY_STATE.h"
#include "tests/play/KitchenRules.h"

#include <map>
#include <set>
#include <string>

class HierachyItemPart;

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

// Plays levels as somebody would who knows the kitchen but doesn't think ahead: sees the orders, cooks only what was ordered,
// finishes first what is nearly done, and touches one thing after the other. Where a lesson explains something, it does as it is
// told. It changes nothing by itself; everything goes through the screen.
class ModestPlayer {
public:
	// Seconds from one touch to the next.
	explicit ModestPlayer(float pace, Habit habit = Habit::Cooks) : pace(pace), habit(habit) {}

	// Plays the level that has just begun, until it is won or lost. Declines all offers.
	Routine Play(LevelReport& report);

private:
	// What leads to food that was ordered: the next touch, if there is one yet, and how many steps are left.
	struct Plan {
		KitchenRules::Food touch;
		int distance = 0;
		bool IsWaiting() const { return touch.item.empty(); }
	};

	void Look(LevelReport& report);
	// Each touches at most one thing, and says whether it did.
	bool Act();
	bool ServeSomething();
	bool SaveFood();
	bool CookSomething();
	bool ThrowAwayBurnt();
	bool ClearPlace();
	bool Touch(const std::string& item, const std::string& state = {});
	bool TouchTwice(const KitchenRules::Food& food);

	// Takes the part that is nearest to it, so that the next order takes another one. False when none can become it.
	bool MakePlan(const KitchenRules::Food& food, Plan& plan);
	bool PlanBirth(const KitchenRules::Food& food, Plan& plan);
	bool PlanTouch(const KitchenRules::Step& step, Plan& plan);

	const float pace;
	const Habit habit;
	KitchenRules rules;
	std::map<std::string, int> wanted;      // dishes in the bubbles
	std::set<const HierachyItemPart*> taken; // by the plans of this moment
	double stuckSince = 0;                  // nothing could be done for what was ordered
	bool isTwice = false;
	std::string touched;
	Vector2 finger;
};
