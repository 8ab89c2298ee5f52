/*
 * Hands out copies of route templates, each below the parent for its kind of flight. CopyRoute
 * activates the copy, so a template may itself stay inactive.
 */
#include "game/ui/effects/RouteController.h"

#include "game/ui/effects/Route.h"
#include "game/ui/popups/UIUtils.h"

REGISTER(RouteController)

using Nim::Tools::Route;

static Route* CopyRoute(Route* original, Node* parent) {
	Node* copy = original->node->Clone(parent);
	UIUtils::Reset(copy);
	copy->SetActive(true);
	return copy->Get<Route>();
}

Route* RouteController::CreateRouteTopBar() {
	return CopyRoute(&*routeTopBarSimple, routeTopBarParent);
}

Route* RouteController::CreateRouteTopBarForDailyBonus(int index) {
	if (index < 0 || index >= int(lstRouteDailyBonus.size())) {
		return nullptr;
	}
	Route* route = nullptr;
	// The route is set only when copying has succeeded, so a failure that Guard stops gives null,
	// like an index out of range.
	Guard("CreateRouteTopBarForDailyBonus", [&] { route = CopyRoute(&*lstRouteDailyBonus[index], routeTopBarParent); });
	return route;
}

Route* RouteController::CreateRouteRewardItem() {
	return CopyRoute(&*routesRewardItemSimple, routeRewardItemParent);
}
