#pragma once

// The quests that the player has claimed and never gets again.
class DailyQuestOneTimeTask {
public:
	static void AddToList(int taskId);
	static bool IsCompleteTask(int taskId);
};
