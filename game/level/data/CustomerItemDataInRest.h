#pragma once

#include "game/foundation/RectTransformData.h"

#include <optional>
#include <vector>

// A customer, and the place of a person at the counter. Anybody may stand at any place: only x belongs to the place.
struct CustomerItemData {
	std::string name;
	std::optional<QuillBarrow::RectTransformData> transform;
	RECORD(name, transform)

	static bool Validate(const CustomerItemData& data) { return !data.name.empty() && data.transform; }
};

// A restaurant's file "Customers".
struct CustomerItemDataInRest {
	std::string dbVersion;
	std::vector<CustomerItemData> customerItemDataList_s;
	int validPositionCount = 0; // places in use, from the first on
	int useNewPos = 0;          // 2: no guest covers another one's order. 1: who stands further right is drawn on top. 0: orders hang further to the left
	RECORD(dbVersion, customerItemDataList_s, validPositionCount, useNewPos)
};
