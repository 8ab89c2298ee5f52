#include "game/analytics/TimeMeasureSceneLoaded.h"

#include "game/analytics/TimeMeasure.h"

REGISTER(TimeMeasureSceneLoaded)

void TimeMeasureSceneLoaded::OnStart() {
	StartRoutine(Measure());
}

Routine TimeMeasureSceneLoaded::Measure() {
	co_await EndOfFrame();
	TimeMeasure::Instance()->LogWithSinceTime("Loaded scene " + SceneName);
}
