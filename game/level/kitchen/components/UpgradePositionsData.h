#pragma once

#include "game/foundation/RectTransformData.h"

#include <optional>
#include <vector>

namespace Gameplay {
	// Where an item stands once it was upgraded.
	struct UpgradePositionsData {
		std::string upgradeIndexFromItemName; // whose upgrade counts; empty: this item's
		// By upgrade from 1 on, position and piece. Empty ones stay where they are.
		std::vector<std::vector<std::vector<std::optional<QuillBarrow::RectTransformData>>>> datas;
		RECORD(upgradeIndexFromItemName, datas)

		// Null when this upgrade changes nothing there.
		const QuillBarrow::RectTransformData* Find(int upgradeIndex, int position, int piece) const;
	};
}
