#pragma once

#include "game/tutorials/TutorialModel.h"

#include <memory>
#include <string>

// The tutorials of the world map.
class TutorialMapManager {
public:
	static inline std::shared_ptr<TutorialModel> currentTut; // the chosen one; null: none
	static inline bool showTutUpgrade = false;               // the one on upgrades is still to come

	// Marks those as seen that belong to this restaurant's levels up to this one.
	static void ForceSaveTutorial(int level, int rest_id);
	// Readies the tutorials on buying boosters that are due now.
	static void CheckInitTutorialBuyBoost();
	// Readies the one about lost hearts, after a level that was lost or left.
	static void CheckInitTutorialCondition(bool isBackMap);

	// Choose a tutorial: false when there is none, or when it is done.
	static bool CheckHasTutorialUpgradeReminder();
	// The one that is due there. lvOnSelectLv: the level whose goal is shown; -1 on the map.
	static bool CheckHasTutorialByLevel(LocationTutorial location, int lvOnSelectLv, int tier);
	static bool CheckHasTutorialCombo();
	static bool CheckHasTutorialHappyHand();
	static bool CheckHasTutByKeyTutAndNotFinish(const std::string& keyTut);
	// Null when there is none of that name.
	static const TutorialModel* GetTutDataByKey(const std::string& keyTut);
	// Chooses that one and shows its present step.
	static void SetDataAndActiveTut(const TutorialModel& tutorial);
	// The next step of the chosen one, and its end.
	static void ActiveTutorial();
	static void HideTut();
};
