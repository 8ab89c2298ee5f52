#pragma once

#include "engine/values/Clock.h"

#include <string>

// Notes in the log when each step of the start was reached: "LoadToSceneMap at 2310ms (2.81s) - (0.04s)".
class TimeMeasure {
public:
	// The first call makes it and starts its watch.
	static TimeMeasure* Instance();
	void Initialize();
	void LogWithSinceTime(const std::string& msg);
	// Seconds since the app started, and since the last step: "(2.81s) - (0.04s)".
	std::string TimeSinceStartup();

private:
	TimeMeasure() { _globalWatch.Start(); }

	Stopwatch _globalWatch;
	double prevTime = 0;
};
