#include "game/level/kitchen/components/InteractToCreateOtherItemData.h"

const QuillBarrow::IntArray* InteractToCreateOtherItemData::GetRunPart(int upgradeIndex, int siblingIndex) const {
	if (upgradeIndex < 0 || size_t(upgradeIndex) >= partListByUpgrades.size()) {
		return nullptr;
	}
	const auto& parts = partListByUpgrades[upgradeIndex].partListBySiblingIndexs;
	return siblingIndex >= 0 && size_t(siblingIndex) < parts.size() ? &parts[siblingIndex] : nullptr;
}
