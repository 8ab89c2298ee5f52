#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/ui/PointerEvent.h"
#include "game/ui/input/Swipe.h"

namespace QuillBarrow {
	// Tells when a finger comes down on its object and leaves it, and where it was drawn meanwhile: the menu that shows while
	// its button is held.
	class PointerHoverHandler : public Component, public TakesPress {
	public:
		Listeners<> DoOnPointerDown;
		Listeners<> DoOnPointerUp;
		// Also with None, when the finger hardly moved.
		Action<Direction> OnSwipe;

		void OnPointerDown(const PointerEvent& event) override;
		void OnPointerUp(const PointerEvent& event) override;

	private:
		bool downing = false;
		Vector3 downPos;
		float limit = 20; // pixels

		COMPONENT(PointerHoverHandler, Component, limit)
	};
}
