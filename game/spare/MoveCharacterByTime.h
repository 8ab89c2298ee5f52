#pragma once

#include "engine/core/Component.h"
#include "engine/motion/Tween.h"

// Sends an object the same straight way again and again: clouds, cars, passers-by.
class MoveCharacterByTime : public Component {
protected:
	void OnEnable() override;
	void OnDestroy() override;

private:
	void Move();
	void MoveLater(float seconds);

	Ref<Node> objMove;
	float timeMove = 10;
	float timeDelayCall = 10; // between two ways
	float timeDelayStart = 0;
	Vector3 startPoin; // in its parent
	Vector3 endPoin;
	Tween walk;
	Tween wait;

	COMPONENT(MoveCharacterByTime, Component, objMove, timeMove, timeDelayCall, timeDelayStart, startPoin, endPoin)
};
