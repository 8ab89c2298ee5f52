/*
 * Counts timeReal down after Init, then calls onCompleted and destroys the node if that is wanted.
 */
#include "game/spare/TimeToLive.h"

#include "engine/core/Node.h"
#include "engine/core/Time.h"

REGISTER(TimeToLive)

void TimeToLive::Init(float time, Action<> newOnCompleted, int isDestroy) {
	timeToLive = time > 0 ? time : timeToLive;
	onCompleted = newOnCompleted ? newOnCompleted : onCompleted;
	isDestroyWhenCompleted = isDestroy < 0 ? isDestroyWhenCompleted : isDestroy > 0;
	timeReal = timeToLive;
	isRun = true;
}

void TimeToLive::OnEnable() {
	if (isAutoRun) {
		Init();
	}
}

void TimeToLive::OnUpdate() {
	if (!isRun) {
		return;
	}
	if (timeReal > 0) {
		timeReal -= Time::delta;
		return;
	}
	timeReal = 0;
	// Cleared before the call, so that an Init from within onCompleted starts a run that isn't
	// switched off here.
	isRun = false;
	onCompleted();
	if (isDestroyWhenCompleted) {
		node->Destroy();
	}
}
