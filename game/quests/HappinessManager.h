#pragma once

#include "game/foundation/SingletonTiny.h"

#include <string>

// The happiness list of the day: when there is a new one, and the timer of the task that the player has started.
class HappinessManager : public QuillBarrow::SingletonTiny<HappinessManager> {
public:
	bool IsUnlockHappiness();
	// Something on the list is still to be done.
	bool HasAvailableTasks();
	// Plans the reminder for the running task.
	void CheckPushNotification();

	// Whole seconds left for the task that was started, and which one it is; below 1 when none runs.
	static int GetCurrentTaskTimer(int& taskId);
	// When it ends, as stored; empty when none was started, or it was collected.
	static std::string GetTaskTimerString();
	static bool IsTaskClaimed(int taskId);
	// Seconds for which a started task keeps its list; -1 when there is none.
	static int GetTimeReset2Remaining();
};
