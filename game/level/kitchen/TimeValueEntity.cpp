#include "game/level/kitchen/TimeValueEntity.h"

#include "game/level/kitchen/TimeValueManager.h"

#include <algorithm>

TimeValueEntity::~TimeValueEntity() {
	std::erase(TimeValueManager::entities, this);
}

void TimeValueEntity::Active(float newFrom, float newTo, float newTime, Action<float> newUpdater, Action<> newOnCompleted) {
	active = newTime > 0;
	if (!active) {
		newOnCompleted();
		return;
	}
	from = newFrom;
	to = newTo;
	time = newTime;
	currentTotalTime = 0;
	updater = std::move(newUpdater);
	onCompleted = std::move(newOnCompleted);
}

void TimeValueEntity::Update(float deltaTime) {
	if (!active) {
		return;
	}
	currentTotalTime += deltaTime;
	float part = std::clamp(currentTotalTime / time, 0.f, 1.f);
	updater(from + (to - from) * part);
	if (part >= 1) {
		active = false; // the callback may start it again
		onCompleted();
	}
}
