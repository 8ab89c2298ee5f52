#pragma once

#include "engine/core/Action.h"
#include "engine/core/Routine.h"
#include "engine/values/Vector.h"

#include <vector>

class Node;

// Ways through the air for pictures of rewards.
namespace FlyController {
	// Through all these points, swinging beyond the last one before it rests there.
	void PlayAnimation(Node* obj, std::vector<Vector2> pathVal);

	// --- nothing calls these yet ---
	// One of several pictures, in an arch; it hides when it is there. sequence is its number from 0: later ones start slower. A
	// component runs the routine.
	Routine PlayFlyAnimation(Ref<Node> obj, Vector3 destinationPos, int sequence, int totalItem, Action<> eachComplete, Action<> allComplete,
		bool enableRotate = false);
	// Along a circle, in a blink.
	void MoveObjectParabol(Node* mover, Vector2 start, Vector2 end, float radius, Action<> action);
}
