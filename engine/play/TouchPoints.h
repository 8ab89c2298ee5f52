#pragma once

#include "engine/values/Vector.h"

#include <optional>
#include <string>
#include <vector>

class Graphic;
class Node;

// Where a finger can touch what is on the screen. For those who play the game without one: ScriptPlayer and RestlessPlayer.
namespace TouchPoints {
	// What would take a touch there: nothing while the game ignores fingers.
	const Graphic* FindTop(Vector2 screen);
	bool IsPart(const Graphic* graphic, const Node* node);
	// A point of the object that a finger would reach; says what covers it otherwise.
	std::optional<Vector2> Find(const Node* node, std::string& covered);
	// It is there, but takes no touch now.
	bool IsSwitchedOff(const Node* node);
	// Everything that would answer to a touch now.
	std::vector<Node*> FindAll();
}
