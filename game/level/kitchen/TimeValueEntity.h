#pragma once

#include "engine/core/Action.h"

// One number on its way from one value to another, driven by TimeValueManager.
class TimeValueEntity {
public:
	~TimeValueEntity();
	TimeValueEntity(const TimeValueEntity&) = delete;
	TimeValueEntity& operator=(const TimeValueEntity&) = delete;

	// Without time it is over at once.
	void Active(float from, float to, float time, Action<float> updater, Action<> onCompleted);
	void Inactive() { active = false; }
	void Update(float deltaTime);

private:
	friend class TimeValueManager;
	TimeValueEntity() = default;

	bool active = false;
	Action<float> updater;
	Action<> onCompleted;
	float from = 0;
	float to = 0;
	float time = 0;
	float currentTotalTime = 0;

	// --- nothing calls these yet ---
public:
	bool IsActive() const { return active; }
};
