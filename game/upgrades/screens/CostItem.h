#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

// One price: a bar with a number and a coin or a gem.
struct CostItem {
	Ref<Node> costGo;
	Ref<Text> txtCost;
	Ref<Image> imgIcon;
	Ref<Image> imgBG;
	RECORD(costGo, txtCost, imgIcon, imgBG)
};
