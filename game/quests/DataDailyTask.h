#pragma once

#include "game/data/DataRecordStore.h"

struct ModelDailyTaskData {
	int Id = 0;
	int Score = 0;
	int IsClaim = 0;
	int Recoment = 0; // 1: it was announced
	RECORD(Id, Score, IsClaim, Recoment)
};

// What is left of the daily tasks of earlier versions. Stays on this device.
class DataDailyTask : public DataRecordStore<int, ModelDailyTaskData> {
public:
	std::string GetStorageKeyPrefix() const override { return "daily_task"; }
	std::string GetRecordKey() const override { return "daily_task_data"; }
};
