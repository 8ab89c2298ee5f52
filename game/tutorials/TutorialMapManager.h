#pragma once

#include "engine/core/Action.h"
#include "engine/values/Vector.h"
#include "game/tutorials/TutorialModel.h"

#include <memory>
#include <string>
#include <vector>

// The lessons outside the kitchen: on the map, in popups, and where a level offers to go on. A screen asks whether one is
// due, which chooses it, and then starts it. What is done stands in the tutorial store under the lesson's key.
//
//	if (TutorialMapManager::CheckHasTutorialByLevel(LocationTutorial::Map, -1, -1)) {
//		TutorialMapManager::ActiveTutorial();
//	}
class TutorialMapManager {
public:
	static inline std::shared_ptr<TutorialModel> currentTut; // the chosen one; null: none
	static inline std::vector<std::shared_ptr<TutorialModel>> ListTutorial; // all, in the order in which they are looked for
	static inline bool showTutUpgrade = false; // the one on upgrades is still to come

	// --- the course of a lesson (TutorialMapManager.cpp) ---
	// Shows the next step of the chosen one, or ends it after the last.
	static void ActiveTutorial();
	// Chooses that one, of which it keeps a copy, and shows its present step.
	static void SetDataAndActiveTut(const TutorialModel& tutorial);
	static bool CheckHasStep(const TutorialModel* tutorial);
	// Stores that it is done, if its row says so. Null is nothing.
	static void SetFinishTutorial(const TutorialModel* tutorial);
	// The chosen one ends and counts as done: in any case, or if its row says so.
	static void SetFinishCurrentTut();
	static void HideTut();
	static void ResetStepTutorial();
	// Marks those as done that belong to this restaurant's levels up to this one.
	static void ForceSaveTutorial(int level, int rest_id);

	static bool CheckHasCurrentTutorial();
	static bool IsShowingTut(const std::string& keyTut);
	static bool IsShowingUpgradeDeliveryTut() { return IsShowingTut("delivery1"); }
	// Null when there is none of that name.
	static const TutorialModel* GetTutDataByKey(const std::string& keyTut);
	// Where its present step has its holes.
	static TutorialModel& SetFocusPosition(TutorialModel& tutorial, Vector3 focusPos1, Vector3 focusPos2);
	static Vector3 GetPosBtnAds();

	// What a tap does, by its name in a row; see TutorialActions. Empty for unknown ones.
	static Action<> GetActionFocus(const std::string& key);
	static Action<> GetActionBubble(const std::string& key);
	static Action<> GetActionBackground(const std::string& key);
	static Action<> GetActionBtnOke(const std::string& key);

	// --- which one is due (TutorialMapManager.Selection.cpp) ---
	// These choose a lesson. False when there is none, or when it is done.
	// lvOnSelectLv: the level whose goal is shown; -1 on the map.
	static bool CheckHasTutorialByLevel(LocationTutorial location, int lvOnSelectLv, int tier);
	static bool CheckHasTutorialDailyBonus();
	static bool CheckHasTutorialCombo();
	static bool CheckHasTutorialHappyHand();
	static bool CheckHasTutorialFullPiggy();
	static bool CheckHasTutorialUnlockAchi();
	static bool CheckHasTutUpgradeDelivery();
	static bool CheckHasTutByKeyTutAndNotFinish(const std::string& keyTut);
	// The same, also when it is done.
	static bool CheckHasTutorialUpgradeReminder();
	static bool CheckHasTutWorldTour();
	static bool CheckHasTutRecommendKeyLevel();
	static bool CheckHasTutByKeyTut(const std::string& keyTut);

	// These only note that a lesson is due from now on: about lost hearts, after a level that was lost or left, and about
	// buying boosters.
	static void CheckInitTutorialCondition(bool isBackMap);
	static void CheckInitTutorialBuyBoost();
};
