#pragma once

#include "engine/core/Action.h"
#include "game/upgrades/UpgradeCfg.h"

class UIPopWindows;

namespace UIUtils {
	// The restaurant's upgrade screen. One line in the log, and no screen, when its pictures or its table are missing.
	void OpenUpgrade(int resId, Action<> onHideCallback = {}, UpgradeTab tab = UpgradeTab::Invalid, bool playFullEffect = false,
		Action<UIPopWindows*> onLoaded = {});
}
