#pragma once

// One stage, for those who play single ones.
struct Stage {
	int level = 1; // 0: the level without end
	int stage = 1;
	int restaurant = 1;
};

// What players have when they come to a stage. They know its lesson, and with what somebody at a second a touch has earned by
// then, the kitchen is upgraded from the cheapest on. Levels are tuned for it.
class EarnedKitchen {
public:
	// Gives it to the present player, who may stand in the restaurant already.
	static void Furnish(const Stage& stage);
};
