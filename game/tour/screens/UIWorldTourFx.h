#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/values/Vector.h"

// The star that a won level has brought, on its way to the world tour's plane.
class UIWorldTourFx : public Component {
public:
	void Fly(Vector3 endPos, Action<> onFinish);

	COMPONENT(UIWorldTourFx, Component)
};
