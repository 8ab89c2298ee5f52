#pragma once

#include "game/ui/popups/UIPopWindows.h"
#include "game/upgrades/UpgradeCfg.h"

namespace QuillBarrow {
	class AtlasHub;
}

// The popup with the parcels that have arrived, one after the other. The player opens them.
class UpgradeDeliverController : public UIPopWindows {
public:
	static inline bool isShowing = false;
	// Before it is opened, so that nobody opens a second one. Whoever fails to open it sets isShowing back.
	static void SetIsShowing() { isShowing = true; }

	// What UpgradeManager::GetListUnClaimItems gives, if that is anything.
	void Init(int mapId, std::vector<UpgradeData> listData, std::shared_ptr<QuillBarrow::AtlasHub> atlas);

	COMPONENT(UpgradeDeliverController, UIPopWindows)
};
