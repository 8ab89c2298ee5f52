#pragma once

#include "game/shop/screens/BundleBase.h"

class Button;
class GridLayout;
class RewardItem;

// A bundle: gems, boosters and hearts together.
class BundleItemController : public BundleBase {
public:
	void UpdateUI() override;

protected:
	void OnStart() override;

private:
	void UpdateRewardIcon();
	void OnClickBtnBuy();

	Ref<Text> txtName;
	Ref<Image> imgIcon;
	std::vector<Ref<RewardItem>> rewardItems; // each for its own kind
	Ref<GridLayout> gridReward; // all but the gems
	Ref<Button> btnBuy;

	COMPONENT(BundleItemController, BundleBase, txtName, imgIcon, rewardItems, gridReward, btnBuy)
};
