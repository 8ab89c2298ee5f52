#pragma once

#include "engine/core/Component.h"
#include "engine/core/EnumNames.h"

class Text;
struct UpgradeData;

// What an upgrade can change in the kitchen.
enum class UPGRADE_PROPERTY : int { COOK_TIME, FOOD_PRICE, SLOT_COUNT, BURN_TIME };
ENUM_NAMES(UPGRADE_PROPERTY, "COOK_TIME", "FOOD_PRICE", "SLOT_COUNT", "BURN_TIME")

// A row of the detail panel: how one number changes from a level to another.
class UpgradeProgressController : public Component {
public:
	void Init(const UpgradeData& currentData, const UpgradeData& upgradeData);
	// The number in a row of the table. Burning isn't shown: 0.
	int GetValue(const UpgradeData& row) const;

private:
	UPGRADE_PROPERTY upgradeProperty = UPGRADE_PROPERTY::COOK_TIME;
	Ref<Text> txtCurrent;
	Ref<Text> txtUpgrade;

	COMPONENT(UpgradeProgressController, Component, upgradeProperty, txtCurrent, txtUpgrade)
};
