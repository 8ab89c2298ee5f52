#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/ui/PointerEvent.h"

#include <map>

namespace QuillBarrow {
	// Counts quick taps on its object, which needs something that can be touched: kitchen items, the buttons of a level.
	//
	//	handler->AddAction(0, {this, &Grill::OnPress});      // at once, at every press
	//	handler->AddAction(2, {this, &Grill::OnDoubleTap});  // when no third one has followed
	class PointerDownHandler : public Component, public TakesPress {
	public:
		// Adds an action for so many taps. Those of the same number run in the order in which they were added.
		void AddAction(int clickNumber_s, Action<> action_s);
		// Runs all of that number; empty when there is none.
		Action<> GetAction(int clickNumber_s) const;

		void OnPointerDown(const PointerEvent& event) override;

		// Seconds within which the next tap must follow.
		static constexpr float DISTANCE = 0.15f;
		// The same where a single tap does nothing, so that slow fingers have time. Classes that count their taps themselves use it.
		static constexpr float UNHURRIED = 1.2f;

	protected:
		void OnUpdate() override;
		void OnDisable() override;

	private:
		std::map<int, Listeners<>> onClicks;
		int count = 0;
		double lastClickTick = 0;

		COMPONENT(PointerDownHandler, Component)
	};
}
