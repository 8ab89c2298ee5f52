#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/values/Vector.h"

// Throws its object to a place along an arch; it looks where it flies. Once there, it says so in every frame.
class ArcMovement : public Component {
public:
	void Init(Vector3 startPos, Vector3 targetPos, Action<> callBack);
	void Arrived() { onFinishCallBack(); }
	// The angle of that direction, in degrees.
	static float LookAt2D(Vector2 forward);

protected:
	void OnUpdate() override;

private:
	Vector3 startPos;
	Vector3 targetPos;
	float arcHeight = 108;
	float speed = 1080; // from side to side, each second
	Action<> onFinishCallBack;

	COMPONENT(ArcMovement, Component, startPos, targetPos, arcHeight, speed)
};
