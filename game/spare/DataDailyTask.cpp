#include "game/spare/DataDailyTask.h"

#include "game/data/DataModel.h"

REGISTER_STORE(DataDailyTask, Device)

ModelDailyTaskData DataDailyTask::GetDailyData(int id) {
	const ModelDailyTaskData* task = FindRecord(id);
	return task ? *task : ModelDailyTaskData{.Id = id};
}

void DataDailyTask::Set(int id, int ModelDailyTaskData::* member, int value) {
	ModelDailyTaskData task = GetDailyData(id);
	task.*member = value;
	SaveDailyTaskState(task);
}

void DataDailyTask::ClearAllData() {
	DataUtils::SetString(GetRecordKey(), "");
	records.reset();
}
