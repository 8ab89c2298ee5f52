#pragma once

// The hearts of the world tour.
class WorldTourHeartController {
public:
	static void SubHeart();
	// Unlimited hearts: more seconds of them, or exactly so many.
	static void AddTimeSecondsInfinity(int seconds);
	static void SetTimeInfinity(int seconds);
};
