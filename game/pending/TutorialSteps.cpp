// There are no lessons in levels yet.

#include "game/tutorials/TutorialManager.h"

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
	void TutorialManager::OnShowedCompletedPopup(bool, bool) {}
	void TutorialManager::ResetLastTutorialEvent() {}
	void TutorialManager::SetFinish(bool) {}

	bool TutorialManager::OnComboUnlocked() {
		return false;
	}

	bool TutorialManager::OnBurnt(HierachyItemPart*) {
		return false;
	}

	bool TutorialManager::OnTrashed(HierachyItemPart*) {
		return false;
	}

	bool TutorialManager::OnCusLeaved() {
		return false;
	}

	bool TutorialManager::OnBeforeShowWarningPopup_NMT_or_NMC(MODE_GAMEPLAY) {
		return false;
	}

	bool TutorialManager::OnAfterShowWarningPopup_NSC(MODE_GAMEPLAY) {
		return false;
	}

	bool TutorialManager::CurrentStepHasAlreadyItem(const std::string&, int) {
		return false;
	}

	bool TutorialManager::SetupStep(TutorialEvent, const Subject&) {
		return false;
	}
}
