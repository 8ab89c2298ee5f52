#pragma once

#include "engine/values/Vector.h"

#include <optional>
#include <string>
#include <vector>

class Graphic;
class Node;

// Where a finger could touch what is on the screen. For ScriptPlayer and RestlessPlayer, which play the game without one.
namespace TouchPoints {
	// The picture that a touch there would meet; null while the game ignores fingers.
	const Graphic* FindTop(Vector2 screen);
	// Whether the picture belongs to the object or to something below it.
	bool IsPart(const Graphic* graphic, const Node* node);
	// A point where a finger would reach the object. When there is none, nothing, and "covered" says why.
	std::optional<Vector2> Find(const Node* node, std::string& covered);
	// Whether the object is a button or the like that takes no touches now.
	bool IsSwitchedOff(const Node* node);
	// All objects that would answer to a touch now.
	std::vector<Node*> FindAll();
}
