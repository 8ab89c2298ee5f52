#include "game/analytics/TimeMeasure.h"

#include "engine/core/Time.h"
#include "engine/values/Format.h"
#include "game/foundation/Logger.h"

#include <utility>

TimeMeasure* TimeMeasure::Instance() {
	static TimeMeasure instance;
	return &instance;
}

void TimeMeasure::Initialize() {
	LogWithSinceTime("Initialize");
}

void TimeMeasure::LogWithSinceTime(const std::string& msg) {
	std::string mark = msg + " at " + std::to_string(int64_t(_globalWatch.ElapsedSeconds() * 1000)) + "ms " + TimeSinceStartup();
	Logger::Instance()->Debug<TimeMeasure>(mark);
}

std::string TimeMeasure::TimeSinceStartup() {
	double before = std::exchange(prevTime, Time::real);
	return Format("({0:F2}s) - ({1:F2}s)", Time::real, Time::real - before);
}
