#pragma once

#include <string>

// The world tour: an event with levels of its own.
class WorldTourManager {
public:
	// How analytics events call the level of the tour.
	static constexpr const char* worldtour_lvl = "worldtour_lvl";
	// Its restaurant, tier and number: "3_1_007".
	static std::string GetLevelTrackingFormat();
};
