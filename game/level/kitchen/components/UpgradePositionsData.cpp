#include "game/level/kitchen/components/UpgradePositionsData.h"

namespace Gameplay {
	const QuillBarrow::RectTransformData* UpgradePositionsData::Find(int upgradeIndex, int position, int piece) const {
		if (upgradeIndex < 1 || size_t(upgradeIndex) > datas.size() || position < 0 || piece < 0) {
			return nullptr;
		}
		const auto& positions = datas[upgradeIndex - 1];
		if (size_t(position) >= positions.size() || size_t(piece) >= positions[position].size()) {
			return nullptr;
		}
		const auto& rect = positions[position][piece];
		return rect ? &*rect : nullptr;
	}
}
