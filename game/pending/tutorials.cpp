#include "game/tutorials/TutorialManager.h"
#include "game/tutorials/TutorialMapManager.h"

void TutorialMapManager::ForceSaveTutorial(int, int) {}
void TutorialMapManager::CheckInitTutorialBuyBoost() {}

namespace Gameplay {
	void TutorialManager::ResetThunderVariables() {}
	void TutorialManager::OnInit(bool) {}
	void TutorialManager::OnSetupLevel() {}
	void TutorialManager::OnStartGameplay() {}
	void TutorialManager::OnQuitGameplay() {}
	void TutorialManager::Dispose() {}
	void TutorialManager::OnChangedStateCooked() {}
	void TutorialManager::OnAfterServe(const std::string&) {}
	void TutorialManager::OnShowedFoodBubble(Vector2, int) {}
	void TutorialManager::OnCloseMenu() {}
	void TutorialManager::OnLostHeart() {}
	void TutorialManager::OnComboUnlocked() {}
	void TutorialManager::ResetLastTutorialEvent() {}

	void TutorialManager::Hide(Action<> onComplete, bool) {
		onComplete();
	}

	bool TutorialManager::OnBurnt(const std::string&) {
		return false;
	}

	bool TutorialManager::OnTrashed(const std::string&) {
		return false;
	}

	bool TutorialManager::OnCusLeaved() {
		return false;
	}

	bool TutorialManager::CurrentStepHasAlreadyItem(const std::string&, int) {
		return false;
	}
}

void TutorialMapManager::CheckInitTutorialCondition(bool) {}

bool TutorialMapManager::CheckHasTutorialUpgradeReminder() {
	return false;
}

bool TutorialMapManager::CheckHasTutByKeyTutAndNotFinish(const std::string&) {
	return false;
}

void TutorialMapManager::ActiveTutorial() {}
void TutorialMapManager::HideTut() {}
void Gameplay::TutorialManager::OnShowedCompletedPopup(bool, bool) {}

const TutorialModel* TutorialMapManager::GetTutDataByKey(const std::string&) {
	return nullptr;
}

void TutorialMapManager::SetDataAndActiveTut(const TutorialModel&) {}

bool TutorialMapManager::CheckHasTutorialByLevel(LocationTutorial, int, int) {
	return false;
}

bool TutorialMapManager::CheckHasTutorialCombo() {
	return false;
}

bool TutorialMapManager::CheckHasTutorialHappyHand() {
	return false;
}
