#pragma once

#include "engine/core/Action.h"
#include "game/ui/ways/UpgradeArgs.h"

#include <optional>

class UIPopWindows;

namespace UIUtils {
	// The restaurant's upgrade screen. One line in the log, and no screen, when its pictures or its table are missing.
	void OpenUpgrade(int resId, Action<> onHideCallback = {}, UpgradeTab tab = UpgradeTab::Invalid, bool playFullEffect = false,
		Action<UIPopWindows*> onLoaded = {});
	// What that screen needs to know. When something is missing, there is none, and the log has the same line.
	std::optional<UpgradeArgs> GetUpgradeArgs(int resId);
}
