#pragma once

#include "engine/core/Node.h"

class Text;

// A button of CheatRestaurantManager that chooses a restaurant. Its first child is the label.
class RestaurantChooseDow : public Component {
public:
	int idRes = 0;
	Ref<Text> txtNameRes;

	void ClickChooseRes();

	COMPONENT(RestaurantChooseDow, Component, idRes, txtNameRes)
	OPERATIONS(ClickChooseRes)
};
