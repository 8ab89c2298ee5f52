#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"

// Says when its object's time is over, and removes it if asked to: bursts, sparks, flying numbers.
class TimeToLive : public Component {
public:
	// Starts anew. What isn't given stays: a time of 0 or less, no action, a flag below 0.
	virtual void Init(float time = -1, Action<> onCompleted = {}, int isDestroy = -1);

protected:
	void OnEnable() override;
	void OnUpdate() override;

private:
	float timeToLive = 0; // seconds of the game's time
	bool isAutoRun = false;
	bool isDestroyWhenCompleted = false;
	Action<> onCompleted;
	float timeReal = 0; // that are left
	bool isRun = false;

	COMPONENT(TimeToLive, Component, timeToLive, isAutoRun, isDestroyWhenCompleted)
};
