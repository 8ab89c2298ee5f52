#pragma once

#include "game/foundation/VectorCustom.h"

#include <vector>

// Where a restaurant stands on screens that are less wide than usual.
struct SpecificScreenScaleData {
	float smallerThanRadio = 0; // holds for screens whose width divided by their height is below it
	QuillBarrow::Vector3Custom localScale;
	QuillBarrow::Vector3Custom localPosition;
	RECORD(smallerThanRadio, localScale, localPosition)
};

// Other places for a single restaurant.
struct OverrideSpecificScreenScaleData {
	int restaurant = 0;
	std::vector<SpecificScreenScaleData> data;
	RECORD(restaurant, data)
};
