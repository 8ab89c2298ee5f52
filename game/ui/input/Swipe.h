#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/values/Vector.h"

enum class Direction : int { None, Right, Left, Up, Down };

namespace QuillBarrow {
	// Tells which way a finger was drawn. As a component it listens by itself, wherever on the screen that was.
	class Swipe : public Component {
	public:
		// None when the way is shorter than the limit. As far up as sideways counts as sideways.
		static Direction GetDirection(Vector3 start, Vector3 end, float limit);

	private:
		float limit = 20; // pixels

		COMPONENT(Swipe, Component, limit)

		// --- nothing calls these yet ---
	public:
		Action<Direction> OnSwipe;
		bool GetIsActive() const { return isActive; }
		// A swipe that has begun doesn't count any more.
		void SetIsActive(bool value);

	protected:
		void OnUpdate() override;

	private:
		Vector3 mouseDownPos;
		bool tracking = false;
		bool isActive = true;
	};
}
