#pragma once

#include "engine/core/Node.h"

namespace UIExtension {
	// As wide as its parent, along the lower edge.
	void StretchRectTransformObject(Node* rect);
	inline Vector2 GetSize(const Node* trans) { return trans->GetSize(); }
}
