// No step shows anything yet, so there is nothing to tap.

#include "game/tutorials/TutorialManager.h"

namespace Gameplay {
	void TutorialManager::ShowBubbleID(const std::string&, const Subject&) {}
	void TutorialManager::ShowBubble(const TutorialBubble&, const Subject&) {}
	void TutorialManager::OnClickBackground() {}
	void TutorialManager::ActionOnClickBackground() {}
	void TutorialManager::OnClickFocus() {}
	void TutorialManager::OnClickBtnOk() {}
	void TutorialManager::OnDoubleClickFocus() {}

	bool TutorialManager::OnClickAnywhere() {
		return false;
	}
}
