#include "game/seasons/DataEventFood.h"

#include "game/data/DataModel.h"

#include <algorithm>

REGISTER_STORE(DataEventFood, Progress)

ModelDataEventFood DataEventFood::GetModelData(int eventId) {
	const ModelDataEventFood* data = FindRecord(eventId);
	return data ? *data : ModelDataEventFood{.event_id = eventId};
}

void DataEventFood::SetLevel(int eventId, int level) {
	ModelDataEventFood data = GetModelData(eventId);
	data.level = level;
	SaveModelData(data);
}

void DataEventFood::Note(int eventId, std::vector<int> ModelDataEventFood::*levels, int level) {
	ModelDataEventFood data = GetModelData(eventId);
	if (std::ranges::count(data.*levels, level) == 0) {
		(data.*levels).push_back(level);
	}
	SaveModelData(data);
}

bool DataEventFood::IsClaimGiftLevel(int eventId, int levelId) {
	return std::ranges::count(GetModelData(eventId).clg, levelId) > 0;
}

void DataEventFood::SetClaimGiftLevel(int eventId, int levelId) {
	Note(eventId, &ModelDataEventFood::clg, levelId);
}

bool DataEventFood::IsShowUnLockCard(int eventId, int levelId) {
	return std::ranges::count(GetModelData(eventId).ulc, levelId) > 0;
}

void DataEventFood::SetUnLockCard(int eventId, int levelId) {
	Note(eventId, &ModelDataEventFood::ulc, levelId);
}
