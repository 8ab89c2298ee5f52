#include "game/ui/countdowns/CallInterval.h"

#include "engine/values/Clock.h"
#include "engine/values/Format.h"

using QuillBarrow::CallInterval;

CallInterval::CallInterval(float interval, TWEEN_TAG tag, BoolAction action) : action(std::move(action)), tag(tag) {
	if (!this->action) {
		throw Error("The action is null!");
	}
	SetInterval(interval);
}

void CallInterval::SetInterval(float value) {
	if (value <= 0) {
		Log::Error("The interval wrong: " + ToText(value));
		return;
	}
	interval = value;
}

float CallInterval::Call() {
	float elapsed = float(Clock::RealSeconds() - last);
	if (elapsed < interval) {
		Glissa::delayedCall(interval - elapsed, {this, &CallInterval::Call})->setTag(tag);
		return elapsed;
	}
	if (!action()) {
		return 0;
	}
	last = Clock::RealSeconds();
	return -1;
}

void CallInterval::Reset() {
	last = 0;
}
