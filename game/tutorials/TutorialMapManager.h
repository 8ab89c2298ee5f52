#pragma once

#include <string>

// The tutorials of the world map.
class TutorialMapManager {
public:
	// Marks those as seen that belong to this restaurant's levels up to this one.
	static void ForceSaveTutorial(int level, int rest_id);
	// Readies the tutorials on buying boosters that are due now.
	static void CheckInitTutorialBuyBoost();
	// Readies the one about lost hearts, after a level that was lost or left.
	static void CheckInitTutorialCondition(bool isBackMap);

	// Choose a tutorial: false when there is none, or when it is done.
	static bool CheckHasTutorialUpgradeReminder();
	static bool CheckHasTutByKeyTutAndNotFinish(const std::string& keyTut);
	// The next step of the chosen one, and its end.
	static void ActiveTutorial();
	static void HideTut();
};
