#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "game/ui/effects/RouteSetup.h"

#include <vector>

class Renderer;

namespace Nim::Tools {
	class Route;
}

// The trail of sparks behind a reward that flies to the top bar. It flies the same way, and glows on for a moment.
class EffectFlyReward : public Component {
public:
	virtual void Init(const std::vector<Ref<Nim::Tools::Route>>& routes, const Nim::Tools::RouteSetup& routeSetup, float speedModifier, Action<> onCompleted,
		float delay);
	virtual void SetupLayer(const std::string& sortingLayerName, bool overrideSorting, int sortingOrder);
	void OnDestroyThis();

private:
	float timeToLive = 1; // seconds after it has arrived
	std::vector<Ref<Renderer>> lstParticle;

	COMPONENT(EffectFlyReward, Component, timeToLive, lstParticle)
};
