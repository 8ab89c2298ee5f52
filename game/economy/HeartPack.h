#pragma once

#include "game/data/GameRewards.h"

// A while of unlimited hearts, a few times a day. UIBuyHeart gives it.
namespace HeartPack {
	// The player may take one now.
	bool IsOffered();
	int GetLeftToday();
	GameRewards GetRewards();
	// One was taken.
	void CountTaken();
}
