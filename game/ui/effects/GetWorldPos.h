#pragma once

#include "engine/core/Component.h"
#include "engine/values/Vector.h"

#include <string>

// Marks an object that a tutorial of the map points at, under a name.
class GetWorldPos : public Component {
public:
	std::string ConfigureName;

	Vector3 GetPos() const;
	// Null when no object on the screen bears that name.
	static const GetWorldPos* Find(const std::string& name);

	COMPONENT(GetWorldPos, Component, ConfigureName)
};
