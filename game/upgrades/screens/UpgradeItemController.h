#pragma once

#include "engine/core/Component.h"
#include "game/upgrades/UPGRADE_STATE.h"
#include "game/upgrades/UpgradeCfg.h"

// An item's cell on the upgrade screen: its picture, a star for each level, and what the next one costs.
class UpgradeItemController : public Component {
public:
	// Rows of the table that the screen keeps: the level before, the one bought, and the next one. At either end two are the same.
	const UpgradeData* prevData = nullptr;
	const UpgradeData* currentData = nullptr;
	const UpgradeData* upgradeData = nullptr;
	UPGRADE_STATE state = UPGRADE_STATE::LOCK;

	void OnSelectItem(bool playAnimation, bool playSound);

	COMPONENT(UpgradeItemController, Component)
};
