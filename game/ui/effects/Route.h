#pragma once

#include "engine/core/Component.h"
#include "engine/values/Vector.h"

#include <vector>

class Node;

namespace Nim::Tools {
	// The way of a flight: a curve through four points. Its first four children are these points; the two inner ones, which
	// stay where the template has them, give it its shape.
	class Route : public Component {
	public:
		std::vector<Ref<Node>> controlPoints; // the four children

		// Moves the first and the last point to these places. A target of 0,0 leaves the last point where it is.
		virtual void Init(Vector2 originPos, Vector2 targetPos);

	private:
		Vector2 originPosition;
		Vector2 targetPosition;

		COMPONENT(Route, Component, controlPoints)
	};
}
