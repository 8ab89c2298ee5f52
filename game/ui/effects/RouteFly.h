#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/motion/Tween.h"
#include "game/ui/effects/RouteSetup.h"

#include <optional>
#include <vector>

namespace Nim::Tools {
	class Route;

	// Flies its object along a route, as often as it is asked to: rewards to their counters, boxes to the middle of the screen.
	//
	//	Route* route = RouteController::Instance()->CreateRouteTopBar();
	//	icon->Get<RouteFly>()->StartFly({route}, {.origin = from, .target = to, .typeTarget = REWARD_TYPE::COIN}, -1, {}, {this, &Popup::OnArrived}, true);
	//
	// The object stays at the end; its owner hides or removes it.
	// A flight waits with whatever holds its object: rewards hang below the popups' canvas, where a paused level doesn't stop them.
	class RouteFly : public Component {
	public:
		// Something has arrived at its counter. Start-up connects the top bar, which lets the counter jump.
		static inline Listeners<REWARD_TYPE> onArrived;

		// A flight lasts 1 / speed seconds. A speed of 0 or less and callbacks that are missing mean those of the flight before.
		// isDestroyOnCompleted destroys the routes' objects at the end, also when another flight takes this one's place.
		virtual void StartFly(std::vector<Ref<Route>> routes, const RouteSetup& routeSetup, float speedModifier = -1, Action<> onStart = {},
			Action<> onCompleted = {}, bool isDestroyOnCompleted = false, float delay = 0);

		float GetSpeedModifier() const { return speedModifier; }

	protected:
		// The steps of a flight, in this order.
		virtual void InitStart();
		virtual void InitGameObject();
		virtual void InitRoutes();
		virtual Routine GoByTheRoute();
		virtual void OnCompleted();
		void OnDestroy() override;

	private:
		float speedModifier = 1.5f;
		std::vector<Ref<Route>> routes;
		RouteSetup routeSetup;
		Action<> onStart;
		Action<> onCompleted;
		bool isDestroyOnCompleted = false;
		float delay = 0;
		std::optional<Vector3> firstScale; // when the flight began
		Tween growing;
		float tParam = 0; // the part of the curve that lies behind it
		RoutineHandle flight;

		COMPONENT(RouteFly, Component, speedModifier)

		// --- nothing calls these yet ---
	public:
		// Lets the object grow once more, as at the beginning of its flight.
		void ReplayScale();
		void SetSpeedModifier(float value) { speedModifier = value; }
	};
}
