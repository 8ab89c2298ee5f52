#include "game/quests/HappinessManager.h"

bool HappinessManager::IsUnlockHappiness() {
	return false;
}

bool HappinessManager::HasAvailableTasks() {
	return false;
}

void HappinessManager::CheckPushNotification() {}

int HappinessManager::GetCurrentTaskTimer(int& taskId) {
	taskId = 0;
	return -1;
}

std::string HappinessManager::GetTaskTimerString() {
	return {};
}

bool HappinessManager::IsTaskClaimed(int) {
	return false;
}

int HappinessManager::GetTimeReset2Remaining() {
	return -1;
}
