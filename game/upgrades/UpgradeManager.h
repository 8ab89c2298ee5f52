#pragma once

#include "engine/values/DateTime.h"
#include "game/data/UpgradeCfg.h"
#include "game/foundation/GameEvent.h"

#include <optional>

struct ModelUpgradeData;

// Deliveries: an upgrade may take some time to arrive, also while the game is closed, and then waits in its parcel. The
// kitchen cooks with it as soon as it has arrived.
class UpgradeManager {
public:
	// An upgrade was taken out of its parcel.
	static inline GameEvent<const UpgradeData&> onDeliverClaim;
	static void RaiseOnDeliverClaim(const UpgradeData& data);

	// When the item's last delivery arrives, or has arrived. Nothing when there was none, or its text is no date.
	static std::optional<DateTime> GetArrival(const ModelUpgradeData& record);
	// Copies of the rows of what has arrived and waits in its parcel. Deliveries that a change of the clock would hold up set out anew.
	static std::vector<UpgradeData> GetListUnClaimItems(int restId);
	static void SetClaimedItem(int resId, const UpgradeData& data);
	// A copy of what arrives next, and in how many seconds: 1 when nothing is on its way.
	static std::optional<UpgradeData> GetMinTimeDeliveringItems(int restId);
	static float GetMinTimeLeft(int restId);
	// Plans the notifications of the newest restaurant.
	static void CheckPushNoti();

	// In an event restaurant items rise by themselves, with the levels: see DataManager::GetUpgradeDataByConfigName. The loaded kitchen looks
	// anew at those that rise with this one.
	static void CheckAutoUpgradeItem(int restId, int currentLevel);

	// --- items that rise together ---
	// Before the next level, the loaded kitchen looks anew how far this item is, and those that rise with it.
	static void ShowInKitchen(int resId, const UpgradeData& row);
	// Items that rise with this one get the same level.
	static void RaiseTargets(int resId, const UpgradeData& row, int level);
};
