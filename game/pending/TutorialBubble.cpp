// Lessons neither speak nor point yet.

#include "game/tutorials/TutorialManager.h"
#include "game/tutorials/UIFocusHelper.h"

namespace Gameplay {
	void TutorialManager::ShowBubble(const BubbleSetup&) {}
	void TutorialManager::Hide(Action<>, bool) {}
	void TutorialManager::SetupButtons(const std::string&, const std::string&, Action<>, Action<>) {}

	bool TutorialManager::LoadBundle() {
		return true;
	}

	bool TutorialManager::IsBubbleActive() {
		return false;
	}
}

void UIFocusHelper::SetFocusOne(const Hole&) {}
void UIFocusHelper::AddOneFocus(const Hole&) {}
void UIFocusHelper::ChangeOldFocusPositionSize(UIFocusType, Vector3, Vector2, bool, UIFocusHandAnim, UIFocusHandDirection) {}
void UIFocusHelper::HideForcus() {}
void UIFocusHelper::ResetAlphaCover() {}

bool UIFocusHelper::IsActiveFocus() {
	return false;
}
