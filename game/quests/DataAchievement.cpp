#include "game/quests/DataAchievement.h"

#include "game/data/DataManager.h"

REGISTER_STORE(DataAchievement, Progress)

DataAchievement& DataAchievement::Get() {
	return *DataManager::Get<DataAchievement>();
}

ModelAchievementData DataAchievement::GetAchievementData(int id) {
	const ModelAchievementData* record = FindRecord(id);
	return record ? *record : ModelAchievementData{.Id = id};
}

void DataAchievement::AddScore(int id, int score) {
	SetScore(id, GetAchievementData(id).Score + score);
}

void DataAchievement::SetScore(int id, int score) {
	ModelAchievementData record = GetAchievementData(id);
	record.Score = score;
	SaveRecord(id, record);
}

void DataAchievement::AddStep(int id) {
	SetStep(id, GetAchievementData(id).Step + 1);
}

void DataAchievement::SetStep(int id, int step) {
	ModelAchievementData record = GetAchievementData(id);
	record.Step = step;
	SaveRecord(id, record);
}

void DataAchievement::SetRecoment(int id, int state) {
	ModelAchievementData record = GetAchievementData(id);
	record.RecomentState = state;
	SaveRecord(id, record);
}

// --- nothing calls these yet ---

void DataAchievement::SetClaimStep(int id, int step) {
	ModelAchievementData record = GetAchievementData(id);
	record.ClaimStep = step;
	SaveRecord(id, record);
}
