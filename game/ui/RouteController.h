#pragma once

#include "game/foundation/ToolsSingleton.h"
#include "game/ui/RouteSetup.h"

// Makes the ways on which rewards fly.
class RouteController : public Nim::Tools::Singleton<RouteController> {
	COMPONENT(RouteController, Nim::Tools::Singleton<RouteController>)
public:
	Nim::Tools::RouteSetup routeGameRewardSetup; // of the next reward box
};
