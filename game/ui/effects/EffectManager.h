#pragma once

#include "engine/core/Action.h"
#include "engine/values/Vector.h"

class Node;

// Sends icons through the world, so that the player sees where something goes. Where the top bar's counters are stands in
// game/economy/EffectManager.Rewards.h.
namespace EffectManager {
	// Moves an icon along a circle, in game time. Seen from the start, a positive radius bulges to the left; one that is too small becomes
	// a half circle, and 864 a gentle arc across the screen.
	void FollowArc(Node* mover, Vector2 start, Vector2 end, float radius, float duration, Action<> onFinished = {});

	// --- nothing calls these yet ---
	// Moves an icon along an arch that is doCong high in its middle. The speed counts from side to side, in units of the world a second.
	void Fly(Node* mover, Vector3 start, Vector3 end, float Speed, float doCong, Action<> action = {}, bool hidesAtEnd = false);
}
