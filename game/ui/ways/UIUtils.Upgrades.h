#pragma once

#include "engine/core/Action.h"
#include "game/ui/ways/UpgradeArgs.h"

#include <optional>

class UIPopWindows;

namespace UIUtils {
	// The restaurant's upgrade screen. One line in the log, and no screen, when its pictures or its table are missing.
	void OpenUpgrade(int resId, Action<> onHideCallback = {}, UpgradeTab tab = UpgradeTab::Invalid, bool playFullEffect = false,
		Action<UIPopWindows*> onLoaded = {});
	// What the upgrade screen needs to know. Nothing, and one line in the log, when its pictures or its table are missing.
	std::optional<UpgradeArgs> GetUpgradeArgs(int resId);
}
