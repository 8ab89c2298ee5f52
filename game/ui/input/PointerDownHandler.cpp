/*
 * Counts presses and, once more than DISTANCE seconds pass without another, runs the actions for
 * exactly that number; those for 0 run at each press.
 */
#include "game/ui/input/PointerDownHandler.h"

#include "engine/core/Time.h"

#include <utility>

REGISTER(QuillBarrow::PointerDownHandler)

namespace QuillBarrow {
	void PointerDownHandler::AddAction(int clickNumber_s, Action<> action_s) {
		if (clickNumber_s >= 0) {
			onClicks[clickNumber_s].Add(std::move(action_s));
		}
	}

	Action<> PointerDownHandler::GetAction(int clickNumber_s) const {
		auto found = onClicks.find(clickNumber_s);
		if (found == onClicks.end() || found->second.IsEmpty()) {
			return {};
		}
		return [actions = found->second] { actions.Raise(); };
	}

	void PointerDownHandler::OnPointerDown(const PointerEvent&) {
		count++;
		lastClickTick = Time::real;
		GetAction(0)();
	}

	void PointerDownHandler::OnUpdate() {
		if (count >= 1 && Time::real - lastClickTick > DISTANCE) {
			// The count is back at 0 before the actions run, so a press that arrives during them
			// starts a new series.
			GetAction(std::exchange(count, 0))();
		}
	}

	// Taps from before the object was hidden don't count when it comes back.
	void PointerDownHandler::OnDisable() {
		count = 0;
	}
}
