#include "engine/core/Time.h"

#include <algorithm>

float Time::delta = 0;
float Time::unscaledDelta = 0;
float Time::scale = 1;
double Time::now = 0;
double Time::real = 0;
float Time::physicsStep = 0.02f;
int Time::frame = 0;

void Time::Advance(double seconds) {
	unscaledDelta = static_cast<float>(seconds);
	// After a long stop the game goes on where it was instead of jumping ahead.
	delta = std::min(unscaledDelta, 1 / 3.f) * scale;
	now += delta;
	real += seconds;
	frame++;
}
