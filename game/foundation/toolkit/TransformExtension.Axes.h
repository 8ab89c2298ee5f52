#pragma once

#include "engine/core/Action.h"
#include "engine/values/Vector.h"

class Graphic;
class Node;

// Moves, scales, turns and resizes objects along one axis, keeping everything else as it is.
namespace TransformExtension {
	void SetSizeWidth(Node* rect, float value);
	void SetSizeHeight(Node* rect, float value);
	void SetAnchorPosX(Node* rect, float value);
	void SetAnchorPosY(Node* rect, float value);

	// These set the position in the world.
	void SetX(Node* node, float value);
	void SetY(Node* node, float value);
	void SetZ(Node* node, float value);
	void SetPosition2D(Node* node, Vector3 point);

	void SetLocalX(Node* node, float value);
	void SetLocalY(Node* node, float value);
	void SetLocalZ(Node* node, float value);
	void MoveLocalX(Node* node, float delta);
	void MoveLocalY(Node* node, float delta);
	void MoveLocalZ(Node* node, float delta);
	void MoveLocalXYZ(Node* node, float deltaX, float deltaY, float deltaZ);
	void SetLocalScaleX(Node* node, float value);
	void SetLocalScaleY(Node* node, float value);
	void SetLocalScaleZ(Node* node, float value);

	void SetColorAlpha(Graphic* graphic, float alpha);

	// Turns the object's upper side towards the point, and further by the angle.
	void LookAt2D(Node* node, Vector3 point, float angle = 0);
	void LookAt2D(Node* node, const Node* target, float angle = 0);

	void Times(int count, const Action<>& action);
	// A random number no further from this one than the delta, or than that part of the number itself.
	float Delta(float number, float delta);
	float DeltaPercent(float number, float percent);
}
