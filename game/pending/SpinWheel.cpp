#include "game/quests/screens/SpinButtonController.h"
#include "game/quests/screens/SpiningManager.h"

REGISTER(SpinButtonController)
REGISTER(SpiningManager)

void SpinButtonController::CheckShowSpinNoti() {}
void SpinButtonController::ShowIconNoti() {}
void SpinButtonController::HideIconNoti() {}

bool SpiningManager::IsUnlockSpin() {
	return false;
}

bool SpiningManager::IsMaxTimeSpin(int) {
	return true;
}
