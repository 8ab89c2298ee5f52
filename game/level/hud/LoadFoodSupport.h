#pragma once

#include "engine/core/Component.h"

class Image;

// On the template of a dish: fills in the pictures of its parts, each called like the part's object.
class LoadFoodSupport : public Component {
public:
	void StartLoadImageFood();

private:
	std::vector<Ref<Image>> imgFood;

	COMPONENT(LoadFoodSupport, Component, imgFood)
};
