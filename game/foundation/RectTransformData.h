#pragma once

#include "game/foundation/VectorCustom.h"

class Node;

namespace QuillBarrow {
	// The place and size of a node, as the files of kitchens, levels and tutorials hold them.
	struct RectTransformData {
		Vector3Custom localPosition;
		Vector2Custom size;
		Vector3Custom scale;
		Vector3Custom rotation; // in the world, degrees
		Vector2Custom anchorMax;
		Vector2Custom anchorMin;
		Vector2Custom pivot;
		RECORD(localPosition, size, scale, rotation, anchorMax, anchorMin, pivot)

		void ApplyToGo(Node* go) const;
		// Numbers that are 0 leave the node's own as they are.
		void ApplyToGoIfHasValue(Node* go) const;

		// --- nothing calls these yet ---
		// All of it in one line, for the log.
		std::string ToString() const;
	};
}
