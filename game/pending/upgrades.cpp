#include "game/upgrades/UpgradeUtils.h"

void UpgradeUtils::OnWinCount(int) {}
void UpgradeUtils::OnLoseCount(int) {}
void UpgradeUtils::ResetLoseCount(int) {}
