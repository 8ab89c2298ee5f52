#pragma once

#include "engine/core/Component.h"
#include "game/upgrades/UpgradeCfg.h"

class UpgradeController;
class UpgradeItemController;

// A tab of the upgrade screen: rows of cells, one for each item.
class UpgradeTabController : public Component {
public:
	std::vector<Ref<UpgradeItemController>> listUpgradeItemCtrl;

	// Builds it, or the next time only selects what to buy next.
	void Init(const std::vector<UpgradeData>& datas, UpgradeController* parent);
	// An item was bought, or taken out of its parcel.
	void OnUpgradeSuccess(const UpgradeData& upgradeDataItem);
	void ForceUpdateItem(int id, bool isSelectedItem);
	void UpdateRecommend();
	// Something can be bought and paid.
	bool IsUpgradeAvailable() const;
	bool IsFullUpgrade() const;
	// Puts the cells in their places at once, for who points at one.
	void ForceRebuildScrollRect();

	COMPONENT(UpgradeTabController, Component)
};
