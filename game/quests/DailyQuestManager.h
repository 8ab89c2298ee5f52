#pragma once

// Today's quests.
class DailyQuestManager {
public:
	// Reads them anew once other progress was loaded.
	static void ResetInit();
};
