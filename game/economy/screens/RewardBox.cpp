#include "game/economy/screens/RewardBox.h"

#include "engine/core/Node.h"
#include "game/ui/effects/Route.h"
#include "game/ui/effects/RouteController.h"
#include "game/ui/effects/RouteFly.h"

REGISTER(RewardBox)

void RewardBox::Fly(const Routes& routes, float scale, float seconds, float speedModifier, Action<> onLanded) {
	Nim::Tools::RouteSetup setup = RouteController::Instance()->routeGameRewardSetup;
	node->SetPosition(setup.origin); // the flight begins in the next frame
	node->SetLocalScale(setup.scaleOrigin ? setup.scaleOrigin->value : 0);
	setup.scaleOrigin.reset();
	setup.scaleTarget = Nim::Tools::ScaleSetup{.value = scale, .duration = seconds};
	node->Get<Nim::Tools::RouteFly>()->StartFly(routes, setup, speedModifier, {}, std::move(onLanded));
}
