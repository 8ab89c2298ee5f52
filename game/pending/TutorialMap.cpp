// There are no lessons outside the kitchen yet: none is due.

#include "game/tutorials/TutorialMapManager.h"

void TutorialMapManager::ActiveTutorial() {}
void TutorialMapManager::SetDataAndActiveTut(const TutorialModel&) {}
void TutorialMapManager::SetFinishTutorial(const TutorialModel*) {}
void TutorialMapManager::SetFinishCurrentTut() {}
void TutorialMapManager::HideTut() {}
void TutorialMapManager::ResetStepTutorial() {}
void TutorialMapManager::ForceSaveTutorial(int, int) {}
void TutorialMapManager::CheckInitTutorialCondition(bool) {}
void TutorialMapManager::CheckInitTutorialBuyBoost() {}

bool TutorialMapManager::CheckHasStep(const TutorialModel*) {
	return false;
}

bool TutorialMapManager::CheckHasCurrentTutorial() {
	return false;
}

bool TutorialMapManager::IsShowingTut(const std::string&) {
	return false;
}

const TutorialModel* TutorialMapManager::GetTutDataByKey(const std::string&) {
	return nullptr;
}

TutorialModel& TutorialMapManager::SetFocusPosition(TutorialModel& tutorial, Vector3, Vector3) {
	return tutorial;
}

Vector3 TutorialMapManager::GetPosBtnAds() {
	return {};
}

bool TutorialMapManager::CheckHasTutorialByLevel(LocationTutorial, int, int) {
	return false;
}

bool TutorialMapManager::CheckHasTutorialDailyBonus() {
	return false;
}

bool TutorialMapManager::CheckHasTutorialCombo() {
	return false;
}

bool TutorialMapManager::CheckHasTutorialHappyHand() {
	return false;
}

bool TutorialMapManager::CheckHasTutorialFullPiggy() {
	return false;
}

bool TutorialMapManager::CheckHasTutorialUnlockAchi() {
	return false;
}

bool TutorialMapManager::CheckHasTutUpgradeDelivery() {
	return false;
}

bool TutorialMapManager::CheckHasTutByKeyTutAndNotFinish(const std::string&) {
	return false;
}

bool TutorialMapManager::CheckHasTutorialUpgradeReminder() {
	return false;
}

bool TutorialMapManager::CheckHasTutWorldTour() {
	return false;
}

bool TutorialMapManager::CheckHasTutRecommendKeyLevel() {
	return false;
}

bool TutorialMapManager::CheckHasTutByKeyTut(const std::string&) {
	return false;
}
