#pragma once

// The lucky box of a level's last stage is golden, and holds twice as much, for those who win at the first try.
class GoldenBoxManager {
public:
	// Whether a box of this level is golden now.
	static bool IsFirstTime(int level, int restId, int tier);
	// The level was tried already, or there are no golden boxes.
	static bool HasKeyFirstTime(int level, int restId);
	// The first try of the level being played is over.
	static void CheckSetKeyFirstTime();
};
