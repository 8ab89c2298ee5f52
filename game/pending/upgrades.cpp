#include "game/upgrades/UpgradeController.h"
#include "game/upgrades/UpgradeUtils.h"

void UpgradeUtils::OnWinCount(int) {}
void UpgradeUtils::OnLoseCount(int) {}
void UpgradeUtils::ResetLoseCount(int) {}

bool UpgradeUtils::CanMakeUpgrade(int, int, bool) {
	return false;
}

bool UpgradeUtils::CanMakeUpgradeOrHasDeliveringItem(int, UpgradeTab) {
	return false;
}

// There is no upgrade screen yet.
bool UpgradeController::IsUnlockUpgrade() {
	return false;
}
