#pragma once

#include <string>

// Notes in the log when each step of the start was reached.
class TimeMeasure {
public:
	static TimeMeasure* Instance();
	void LogWithSinceTime(const std::string& msg);
};
