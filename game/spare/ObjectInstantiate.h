#pragma once

#include "engine/core/Node.h"

// Copies of an object. Nothing when there is none.
namespace ObjectInstantiate {
	Node* Instantiate(Node* source);
	// In units of its parent, and in degrees.
	Node* Instantiate(Node* source, Vector3 position, Vector3 rotation);
}
