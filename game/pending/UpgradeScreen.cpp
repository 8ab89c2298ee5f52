// There is no upgrade screen yet, so nothing shows a button for it.

#include "game/upgrades/screens/UpgradeController.h"
#include "game/upgrades/screens/UpgradeItemController.h"
#include "game/upgrades/screens/UpgradeTabController.h"

// The answer is constant and reads no state, so asking again later gives the same false.
bool UpgradeController::IsUnlockUpgrade() {
	return false;
}

// The name is ignored and the result is a null pointer, so it has to be tested before it is
// dereferenced.
Sprite* UpgradeController::GetSprite(const std::string&) const {
	return nullptr;
}

void UpgradeController::OnUpgradeSuccess(const UpgradeData&) {}
void UpgradeController::AutoSelectItem(int, bool) {}
void UpgradeController::OnUpdateUpgradeProgress(bool) {}
void UpgradeController::PlayBGSound() {}
void UpgradeController::HideLockImg() {}
void UpgradeTabController::ForceRebuildScrollRect() {}
void UpgradeItemController::OnSelectItem(bool, bool) {}
