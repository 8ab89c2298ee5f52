/*
 * Holds the lollipop reward table while the feature stays off: the level is fixed at 1, no timer
 * runs, nothing can be claimed and the manager hides its node when enabled. Loading a new table
 * replaces the old one.
 */
#include "engine/core/Node.h"
#include "game/economy/APILollipopSupport.h"
#include "game/economy/screens/LollipopManager.h"

REGISTER(LollipopManager)

void APILollipopSupport::GetConfigureLollipop(std::vector<LollipopConfigure> rows) {
	ArrayLollipop = std::move(rows);
	// Counted on ArrayLollipop because rows has just been moved from. Seven rows give a maximum
	// level of 7, and an empty list gives 0.
	MaxLevelLollipop = int(ArrayLollipop.size());
}

int APILollipopSupport::GetLevelLollipop() {
	return 1;
}

void APILollipopSupport::SetLevelLollipop(int) {}
void APILollipopSupport::AddLevelLollipop() {}

bool APILollipopSupport::HasTimeLollipop() {
	return false;
}

std::string APILollipopSupport::GetTimeLollipop() {
	return {};
}

void APILollipopSupport::SetTimeLollipop() {}
void APILollipopSupport::DeleteKeyCountTime() {}

int APILollipopSupport::GetTimeRemainingNextClaim() {
	return -1;
}

void APILollipopSupport::OnCountTimeLollipop(Text*, int) {}
void APILollipopSupport::CheckPushNotification() {}

// The truck hasn't come yet.
void LollipopManager::OnEnable() {
	node->SetActive(false);
}

void LollipopManager::OnClickButtonLollipop() {}
void LollipopManager::OnUpdateData() {}
void LollipopManager::UpdateRedDot() {}

bool LollipopManager::CanClaim() const {
	return false;
}
