#pragma once

#include "engine/core/Component.h"
#include "game/upgrades/UpgradeCfg.h"

class UpgradeController;
class UpgradeItemController;

// The panel of the upgrade screen that tells what the next level of the selected item brings, sells it, and shows how far
// it is on its way.
class UpgradeDetailController : public Component {
public:
	Ref<UpgradeItemController> upgradeItemCtrl; // the selected cell

	void Init(const UpgradeData* prevData, const UpgradeData* currentData, const UpgradeData* upgradeData, UpgradeItemController* upgradeItem,
		UpgradeController* upgradeController);
	void OnClickBtnUpgrade();
	void OnClickBtnSpeedUp();
	// The gems that bring a delivery at once.
	static int CalculateDeliveryCost(int totalSecs);

	// --- for the parcel ---
	void StopCountDownCoroutine();
	void OnNotClaimState();
	void OnPlayUpgradeEffect();
	void HideTut();

	COMPONENT(UpgradeDetailController, Component)
};
