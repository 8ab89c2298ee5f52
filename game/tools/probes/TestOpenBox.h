#pragma once

#include "engine/core/Component.h"
#include "engine/values/Vector.h"

// Moves its object along curves, one after the other. Each route is an object with four children: where the curve begins, its
// two handles, and where it ends.
class TestOpenBox : public Component {
public:
	std::vector<Ref<Node>> routes;
	int routeToGo = 0;
	float tParam = 0; // how far it is on the present one, from 0 to 1
	Vector2 objPosition;
	float speedModifier = 0; // routes a second

	Routine GoByTheRoute(int routeNumber);
	// On to the next route; after the last one comes the first.
	void RunReset();

	COMPONENT(TestOpenBox, Component, routes, routeToGo, tParam, objPosition, speedModifier)
	OPERATIONS(RunReset)

protected:
	void OnStart() override;
	void OnUpdate() override;

private:
	bool isStartAllowed = false;
};
