#include "game/quests/DailyQuestOneTimeTask.h"

#include "game/data/DataManager.h"
#include "game/quests/DataDailyQuest.h"

#include <algorithm>

static const char* const KEY = "onetime_t";

void DailyQuestOneTimeTask::AddToList(int taskId) {
	if (!IsCompleteTask(taskId)) {
		auto* store = DataManager::Get<DataDailyQuest>();
		std::vector<int> ids = store->GetIds(KEY);
		ids.push_back(taskId);
		store->SetIds(KEY, ids);
	}
}

bool DailyQuestOneTimeTask::IsCompleteTask(int taskId) {
	std::vector<int> ids = DataManager::Get<DataDailyQuest>()->GetIds(KEY);
	return std::ranges::find(ids, taskId) != ids.end();
}
