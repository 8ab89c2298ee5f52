#include "game/analytics/TimeMeasureFirstAwake.h"

#include "game/analytics/TimeMeasure.h"

REGISTER(TimeMeasureFirstAwake)

void TimeMeasureFirstAwake::OnCreate() {
	TimeMeasure::Instance()->Initialize();
}
