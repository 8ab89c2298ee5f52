#pragma once

#include "game/analytics/AnalyticDatas.h"
#include "game/economy/BOOST_TYPE.h"

#include <vector>

// The way into a level, once its goal was shown: with the boosters chosen there, and past the splash that tells the goal again.
//
//	LevelEntrance{.restaurant = 1, .level = 7, .stage = 2, .boosters = choice}.EnterFromMap();
struct LevelEntrance {
	struct Booster {
		BOOST_TYPE type;
		bool isChosen;
		bool isFree; // for a time, its use costs nothing
	};
	int restaurant;
	int level;
	int stage;
	int replay = -1; // the number under which it is played again, from the list of all levels
	std::vector<Booster> boosters;

	// Over the loading screen. Nothing of the map stays, least of all a popup.
	void EnterFromMap() const;
	// Begins the level anew that was just lost, where it stands.
	void Retry() const;

private:
	void HandOverBoosters() const;
	AnalyticDatas GetReport() const;
};
