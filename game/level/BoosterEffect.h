#pragma once

enum class BOOST_TYPE : int;

// What a booster does in a level: one row each, in BoosterEffect.cpp. Those that do nothing here are for offers to go on.
// GameplayManager starts and ends them, LevelBooster is the button of those that are used within the level.
struct BoosterEffect {
	struct Use {
		bool isLate = false;   // the level runs already, though it could have been chosen before
		bool isLesson = false;
	};

	BOOST_TYPE type;
	void (*start)(const Use& use) = [](const Use&) {};
	void (*end)() = [] {};                        // its free time is over
	bool (*isOfUse)() = [] { return true; };      // a customer waits whom it would help
	bool (*isRunning)() = [] { return false; };
	int (*countSeconds)() = [] { return 0; };     // of its effect; 0: it acts at once

	static const BoosterEffect& Find(BOOST_TYPE type);
};
