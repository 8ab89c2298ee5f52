#pragma once

#include "engine/core/Component.h"
#include "engine/motion/Tween.h"

namespace EventQM {
	// A line of a help panel that pops in when its turn comes.
	class ItemScaleSimple : public Component {
	public:
		// Hides the line until it pops in after so many seconds. If somebody else shows it before, it doesn't pop.
		void RunFx(float timeDelayShow);

	protected:
		void OnEnable() override;

	private:
		void Show();

		Tween tween; // the call that shows it

		COMPONENT(ItemScaleSimple, Component)
	};
}
