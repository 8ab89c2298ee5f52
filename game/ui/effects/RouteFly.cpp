/*
 * Flies an object along a Bezier curve through the first four children of its first route.
 * StartFly stores the settings and starts GoByTheRoute, which waits for the delay, prepares size
 * and route, moves the object frame by frame and ends in OnCompleted. The routes are kept
 * meanwhile, so that a new flight or the object's destruction can remove them if
 * isDestroyOnCompleted is set.
 */
#include "game/ui/effects/RouteFly.h"

#include "engine/core/Node.h"
#include "engine/core/Time.h"
#include "engine/motion/Tween.h"
#include "engine/values/Bezier.h"
#include "game/ui/effects/Route.h"

#include <algorithm>

namespace Nim::Tools {
	REGISTER(RouteFly)

	static Tween Scale(Node* node, float value, const ScaleSetup& setup) {
		return Tween::Scale(node, value, setup.duration).SetEase(setup.easeType);
	}

	static void DestroyAll(const std::vector<Ref<Route>>& routes) {
		for (const Ref<Route>& route : routes) {
			if (route) {
				route->node->Destroy();
			}
		}
	}

	void RouteFly::StartFly(std::vector<Ref<Route>> newRoutes, const RouteSetup& newSetup, float newSpeed, Action<> newOnStart, Action<> newOnCompleted,
		bool isDestroyed, float newDelay) {
		flight.Stop();
		if (isDestroyOnCompleted) {
			// Routes that the new flight uses again must survive, so they leave the old list
			// before it is destroyed.
			std::erase_if(routes, [&](const Ref<Route>& old) { return std::ranges::find(newRoutes, old) != newRoutes.end(); });
			DestroyAll(routes);
		}
		routes = std::move(newRoutes);
		routeSetup = newSetup;
		speedModifier = newSpeed > 0 ? newSpeed : speedModifier;
		onStart = newOnStart ? newOnStart : onStart;
		onCompleted = newOnCompleted ? newOnCompleted : onCompleted;
		isDestroyOnCompleted = isDestroyed;
		delay = newDelay;
		flight = StartRoutine(GoByTheRoute());
	}

	Routine RouteFly::GoByTheRoute() {
		co_await Seconds(delay);
		InitStart();
		std::vector<Vector2> points;
		for (size_t i = 0; i < 4; i++) {
			// Read after InitStart, which has moved the end points by then.
			points.push_back(Ref<Node>(routes[0]->node->GetChild(i))->GetPosition());
		}
		while (tParam < 1) {
			tParam = std::clamp(tParam + Time::delta * speedModifier, 0.f, 1.f);
			// The clamp makes the last step exactly 1: at speed 1.5 and 0.1 seconds a frame, the
			// seventh step would reach 1.05. The object is then put on the end point itself.
			node->SetPosition(tParam < 1 ? Bezier::Bezier3(points[0], points[1], points[2], points[3], tParam) : points[3]);
			co_await NextFrame();
		}
		OnCompleted();
	}

	void RouteFly::InitStart() {
		InitGameObject();
		InitRoutes();
		onStart();
	}

	void RouteFly::InitGameObject() {
		firstScale = node->GetLocalScale();
		if (const auto& setup = routeSetup.scaleOrigin) {
			Scale(node, setup->value, *setup);
		}
		if (const auto& setup = routeSetup.scaleTarget) {
			growing = Scale(node, setup->value != 0 ? setup->value : firstScale->x, *setup);
		}
	}

	void RouteFly::InitRoutes() {
		if (routes.empty()) {
			throw Error(Describe() + " has no route to fly on");
		}
		routes[0]->Init(routeSetup.origin, routeSetup.target);
		tParam = 0;
	}

	// An object that is destroyed in the middle of its flight takes the routes along.
	void RouteFly::OnDestroy() {
		if (isDestroyOnCompleted) {
			DestroyAll(routes);
		}
	}

	void RouteFly::OnCompleted() {
		// The callback may start the next flight.
		auto flown = isDestroyOnCompleted ? std::move(routes) : std::vector<Ref<Route>>();
		// Read before the callback, because a StartFly in there overwrites routeSetup.
		REWARD_TYPE type = routeSetup.typeTarget;
		onCompleted();
		if (type != REWARD_TYPE::NONE) {
			onArrived.Raise(type);
		}
		DestroyAll(flown);
	}

	// --- nothing calls these yet ---

	void RouteFly::ReplayScale() {
		if (firstScale) {
			growing.Kill();
			// The old size comes back first, because InitGameObject reads firstScale from the
			// object again.
			node->SetLocalScale(*firstScale);
			InitGameObject();
		}
	}
}
