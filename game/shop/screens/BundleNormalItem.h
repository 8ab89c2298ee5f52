#pragma once

#include "game/shop/screens/BundleBase.h"

class Button;
class RewardItem;

// A plain bundle: its name, and what is in it.
class BundleNormalItem : public BundleBase {
public:
	void UpdateUI() override;

protected:
	void OnStart() override;
	// Fills the places, each of which is for one kind of reward. Returns how many are filled, without the gems.
	int ShowRewards();

	Ref<Text> txtName;
	std::vector<Ref<RewardItem>> rewardItems;

private:
	void OnClickBtnBuy();

	Ref<Button> btnBuy;

	COMPONENT(BundleNormalItem, BundleBase, txtName, rewardItems, btnBuy)
};
