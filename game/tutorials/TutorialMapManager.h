#pragma once

// The tutorials of the world map.
class TutorialMapManager {
public:
	// Marks those as seen that belong to this restaurant's levels up to this one.
	static void ForceSaveTutorial(int level, int rest_id);
	// Readies the tutorials on buying boosters that are due now.
	static void CheckInitTutorialBuyBoost();
};
