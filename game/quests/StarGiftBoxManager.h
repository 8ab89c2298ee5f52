#pragma once

// A restaurant's bar of stars with its gift boxes.
class StarGiftBoxManager {
public:
	// One star more, which flies to the bar when the map opens.
	static void AddStar(int restId);
};
