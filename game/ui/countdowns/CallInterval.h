#pragma once

#include "engine/core/Object.h"
#include "game/ui/effects/Glissa.h"

#include <functional>

namespace QuillBarrow {
	// Runs an action at most once in each interval of real time: the arrival of customers. A call that comes too early isn't
	// lost but tries again later, and waits with the tweens of its tag.
	class CallInterval : public Object {
	public:
		// Whether it did something. If not, the next call needn't wait.
		using BoolAction = std::function<bool()>;

		// Raises an error without an action.
		CallInterval(float interval, TWEEN_TAG tag, BoolAction action);

		void SetInterval(float value);
		// -1 when the action did something, 0 when it didn't, or else the seconds since it last did.
		float Call();
		// Lets the next call run the action at once.
		void Reset();

	private:
		BoolAction action;
		double last = 0;
		float interval = 1;
		TWEEN_TAG tag;

		// --- nothing calls these yet ---
	public:
		float GetInterval() const { return interval; }
	};
}
