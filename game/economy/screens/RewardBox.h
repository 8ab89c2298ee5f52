#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"

#include <vector>

namespace Nim::Tools {
	class Route;
}

// What rewards come in. It jumps from where they were won to where it opens. The base of gift boxes and chests.
class RewardBox : public Component {
protected:
	using Routes = std::vector<Ref<Nim::Tools::Route>>;
	// Flies as RouteController's setup of the next box says, and grows to this scale on the way.
	void Fly(const Routes& routes, float scale, float seconds, float speedModifier, Action<> onLanded);

	COMPONENT(RewardBox, Component)
};
