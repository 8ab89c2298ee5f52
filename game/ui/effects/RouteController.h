#pragma once

#include "game/foundation/ToolsSingleton.h"
#include "game/ui/effects/RouteSetup.h"

#include <vector>

namespace Nim::Tools {
	class Route;
}

// Makes the routes on which rewards fly. The templates' inner points give each kind of flight its own curve.
class RouteController : public Nim::Tools::Singleton<RouteController> {
public:
	Nim::Tools::RouteSetup routeGameRewardSetup;         // of the next reward box
	std::vector<Ref<Nim::Tools::Route>> routesGameReward; // on which it flies; they stay

	// A copy for one flight: to the top bar, or from a reward box to its place in the row. RouteFly can remove it at the end.
	virtual Nim::Tools::Route* CreateRouteTopBar();
	// Each day of the calendar has a curve of its own. Null when there is none for the day, counted from 0.
	virtual Nim::Tools::Route* CreateRouteTopBarForDailyBonus(int index);
	virtual Nim::Tools::Route* CreateRouteRewardItem();

private:
	Ref<Nim::Tools::Route> routeTopBarSimple;
	Ref<Node> routeTopBarParent;
	std::vector<Ref<Nim::Tools::Route>> lstRouteDailyBonus;
	Ref<Nim::Tools::Route> routesRewardItemSimple;
	Ref<Node> routeRewardItemParent;

	COMPONENT(RouteController, Nim::Tools::Singleton<RouteController>, routesGameReward, routeTopBarSimple, routeTopBarParent, lstRouteDailyBonus,
		routesRewardItemSimple, routeRewardItemParent)
};
