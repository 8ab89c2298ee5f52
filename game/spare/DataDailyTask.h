#pragma once

#include "game/data/DataRecordStore.h"

struct ModelDailyTaskData {
	int Id = 0;
	int Score = 0;
	int IsClaim = 0;
	int Recoment = 0; // 1: it was announced
	RECORD(Id, Score, IsClaim, Recoment)
};

// A store for daily tasks, which the game doesn't have: its daily goals are the daily quests. Never leaves this device.
class DataDailyTask : public DataRecordStore<int, ModelDailyTaskData> {
public:
	std::string GetStorageKeyPrefix() const override { return "daily_task"; }
	std::string GetRecordKey() const override { return "daily_task_data"; }

	// A copy: whoever changes it saves it.
	ModelDailyTaskData GetDailyData(int id);
	void SaveDailyTaskState(const ModelDailyTaskData& task) { SaveRecord(task.Id, task); }
	// A task without a record gets one.
	void AddScore(int id, int score) { SetScore(id, GetDailyData(id).Score + score); }
	void SetScore(int id, int score) { Set(id, &ModelDailyTaskData::Score, score); }
	void SetClaim(int id, int value) { Set(id, &ModelDailyTaskData::IsClaim, value); }
	void SetRecoment(int id, int value) { Set(id, &ModelDailyTaskData::Recoment, value); }
	// Forgets the tasks, but not the other values.
	void ClearAllData();

private:
	void Set(int id, int ModelDailyTaskData::* member, int value);
};
