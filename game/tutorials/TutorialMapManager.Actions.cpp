#include "game/tutorials/TutorialActions.h"
#include "game/tutorials/TutorialMapManager.h"

Action<> TutorialMapManager::GetActionFocus(const std::string& key) {
	return TutorialActions::Find(TutorialTap::FOCUS, key);
}

Action<> TutorialMapManager::GetActionBubble(const std::string& key) {
	return TutorialActions::Find(TutorialTap::BUBBLE, key);
}

Action<> TutorialMapManager::GetActionBackground(const std::string& key) {
	return TutorialActions::Find(TutorialTap::BACKGROUND, key);
}

// The lesson goes on after either of the bubble's two answers.
Action<> TutorialMapManager::GetActionBtnOke(const std::string& key) {
	Action<> action = TutorialActions::Find(TutorialTap::BUTTON, key);
	return action ? ThenGoOn(action) : action;
}
