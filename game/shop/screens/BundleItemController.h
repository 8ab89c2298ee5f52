#pragma once

#include "game/shop/screens/BundleNormalItem.h"

class GridLayout;

// A bundle: gems, boosters and hearts together, with its picture and its marks.
class BundleItemController : public BundleNormalItem {
public:
	void UpdateUI() override;

private:
	Ref<Image> imgIcon;
	Ref<GridLayout> gridReward; // all but the gems

	COMPONENT(BundleItemController, BundleNormalItem, imgIcon, gridReward)
};
