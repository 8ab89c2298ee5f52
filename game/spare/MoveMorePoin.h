#pragma once

#include "engine/core/Component.h"
#include "engine/motion/Tween.h"

#include <vector>

// Walks an object through a list of places, hides it, waits, and begins again: a bird over the map.
class MoveMorePoin : public Component {
protected:
	void OnStart() override;
	void OnDestroy() override;

private:
	void Step();
	void StepLater(float seconds);

	Ref<Node> objMove;
	std::vector<Vector3> ListPoint;  // in its parent
	std::vector<float> ListTimeRun;  // seconds from each of them to the next
	float _timeDelayStart = 0;
	float _timeDelayCall = 0;        // between two walks
	int countPoin = -1;              // where the present leg begins
	Tween walk;
	Tween wait;

	COMPONENT(MoveMorePoin, Component, objMove, ListPoint, ListTimeRun, _timeDelayStart, _timeDelayCall)
};
