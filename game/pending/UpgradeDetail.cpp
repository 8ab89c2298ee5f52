// The upgrade screen tells and sells nothing yet.

#include "engine/ui/Particles.h"
#include "game/upgrades/screens/UpgradeDetailController.h"
#include "game/upgrades/screens/UpgradeEffectController.h"
#include "game/upgrades/screens/UpgradeItemController.h"

REGISTER(UpgradeDetailController)
REGISTER(UpgradeEffectController)

void UpgradeDetailController::Init(const UpgradeData*, const UpgradeData*, const UpgradeData*, UpgradeItemController*, UpgradeController*) {}
void UpgradeDetailController::OnClickBtnUpgrade() {}
void UpgradeDetailController::OnClickBtnSpeedUp() {}
void UpgradeDetailController::StopCountDownCoroutine() {}
void UpgradeDetailController::OnNotClaimState() {}
void UpgradeDetailController::OnPlayUpgradeEffect() {}
void UpgradeDetailController::HideTut() {}
void UpgradeEffectController::Init(int) {}

int UpgradeDetailController::CalculateDeliveryCost(int) {
	return 0;
}
