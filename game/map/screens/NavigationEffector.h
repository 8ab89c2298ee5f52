#pragma once

#include "engine/core/Component.h"

namespace MapSupporter {
	// Lets the cards of a grid pop in, one after the other.
	class NavigationEffector : public Component {
	public:
		// Works only the first time.
		void RunShowItemsEffect();

	protected:
		void OnCreate() override;

	private:
		Ref<Node> itemSample; // one card; the others have the same name
		Ref<Node> background; // swells when it appears
		bool runed = false;

		COMPONENT(NavigationEffector, Component, itemSample, background)
	};
}
