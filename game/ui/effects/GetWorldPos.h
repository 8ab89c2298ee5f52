#pragma once

#include "engine/core/Component.h"
#include "engine/values/Vector.h"

#include <string>

// Marks an object that a tutorial of the map points at, under a name.
class GetWorldPos : public Component {
public:
	std::string ConfigureName;

	Vector3 GetPos() const;

	COMPONENT(GetWorldPos, Component, ConfigureName)
};
