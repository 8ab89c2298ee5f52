#pragma once

#include "engine/core/Ref.h"
#include "engine/values/Vector.h"
#include "game/level/kitchen/components/FOOD_TIMER_TYPE.h"

#include <memory>
#include <string>

class Image;
class Node;
class TimeValueEntity;

// The round gauge beside a part of the kitchen: it fills while food cooks, and again while it is about to burn.
// GeneralResourcesManager owns them and finds them by item and part.
class FoodTimer : public Object {
public:
	explicit FoodTimer(Node* go);
	~FoodTimer() override;

	static constexpr float PLAY_TIME_UP_EFFECT_PERCENT = 0.8f; // from here on it pulses
	static constexpr float SCALE_FACTOR = 1.2f;
	static constexpr float SCALE_TIME = 0.2f;

	// Fills up within the time, which is that of a whole gauge; it may start partly filled.
	void Run(FOOD_TIMER_TYPE type, float time, bool offWhenCompleted, float runAtPercent);
	// A gauge that is showing starts again from this fill, for another time.
	void CheckAndReRun(float time, float fill);
	void Hide();
	bool IsShowing() const;
	// Flash fry has begun or is over.
	void ConvertToBoostTimeOrBackToNormal(float totalTime, bool offWhenCompleted);
	bool Equals(FOOD_TIMER_TYPE state) const;
	// Pulses when it is nearly full; -1 stops that.
	void TimeUpEffect(float fill);
	float GetFill() const;
	// What it showed last.
	FOOD_TIMER_TYPE GetCurrent() const { return current; }

	void SetWorldPosition(Vector3 position);

private:
	Ref<Node> root;
	Vector3 originScale;
	Ref<Node> clockGroup;
	Ref<Image> background;
	Ref<Image> fill;
	bool lastRunOffWhenCompleted = false;
	std::unique_ptr<TimeValueEntity> timeEntity;
	int pulse = -1; // its tween
	FOOD_TIMER_TYPE current = FOOD_TIMER_TYPE::FOOD_TIMER_TYPE_COUNT;

	// --- nothing calls these yet ---
public:
	std::string Status() const; // for the log
	Vector3 GetWorldPosition() const;
};
