#include "game/economy/screens/EffectFlyReward.h"

#include "engine/core/Node.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "game/foundation/MonoExtensions.h"
#include "game/ui/effects/Route.h"
#include "game/ui/effects/RouteFly.h"

REGISTER(EffectFlyReward)

void EffectFlyReward::Init(const std::vector<Ref<Nim::Tools::Route>>& routes, const Nim::Tools::RouteSetup& routeSetup, float speedModifier,
	Action<> onCompleted, float delay) {
	Action<> arrive(this, [this, onCompleted] {
		onCompleted();
		MonoExtensions::InvokeSafe(this, &EffectFlyReward::OnDestroyThis, timeToLive);
	});
	node->Get<Nim::Tools::RouteFly>()->StartFly(routes, routeSetup, speedModifier, {}, arrive, true, delay);
}

void EffectFlyReward::SetupLayer(const std::string& sortingLayerName, bool overrideSorting, int sortingOrder) {
	auto* canvas = node->Get<Canvas>();
	if (!canvas || lstParticle.empty()) {
		return;
	}
	canvas->SetOverrideSorting(overrideSorting);
	canvas->SetSortingLayer(sortingLayerName);
	canvas->SetSortingOrder(sortingOrder);
	for (const Ref<Renderer>& particles : lstParticle) {
		particles->SetSortingLayer(sortingLayerName);
		particles->SetSortingOrder(sortingOrder);
	}
}

void EffectFlyReward::OnDestroyThis() {
	node->Destroy();
}
