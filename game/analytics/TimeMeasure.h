#pragma once

#include <chrono>
#include <string>

// Notes in the log when each step of the start was reached: "LoadToSceneMap at 2310ms (2.81s) - (0.04s)".
class TimeMeasure {
public:
	// Made, and its watch started, by the first step.
	static TimeMeasure* Instance();
	void Initialize();
	void LogWithSinceTime(const std::string& msg);
	// Since the app started, and since the last step.
	std::string TimeSinceStartup();

private:
	std::chrono::steady_clock::time_point _globalWatch = std::chrono::steady_clock::now();
	double prevTime = 0;
};
