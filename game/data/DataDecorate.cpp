#include "game/data/DataDecorate.h"

#include <algorithm>

// --- nothing calls these yet ---

void ModelDecorateData::SetSubData(const ModelDecorateSubData& data) {
	auto found = std::ranges::find(datas, data.level, &ModelDecorateSubData::level);
	if (found == datas.end()) {
		datas.push_back(data);
	} else {
		*found = data;
	}
}

ModelDecorateData DataDecorate::GetDecorateData(int itemId) {
	const ModelDecorateData* record = FindRecord(itemId);
	return record ? *record : ModelDecorateData{.id = itemId};
}
