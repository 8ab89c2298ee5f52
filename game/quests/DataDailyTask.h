#pragma once

#include "game/data/DataManagerBase.h"

// What is left of the daily tasks of earlier versions.
class DataDailyTask : public DataManagerBase {
public:
	std::string GetStorageKeyPrefix() const override { return "daily_task"; }
	std::string GetRecordKey() const override { return "daily_task_data"; }
};
