#pragma once

#include "engine/ui/Button.h"
#include "game/spare/TableDecorate.h"
#include "game/upgrades/screens/CostItem.h"

class DecorateController;

// What is known of the selected decoration, and the button that buys it.
class DecorateDetailController : public Component {
public:
	void Init(const DecorateData& decoration, DecorateController* popup);
	// Takes both prices or nothing.
	void OnClickBtnBuy();
	// "Complete", for one that can't be bought again.
	void ShowFullState();
	void HideFullState();

protected:
	void OnStart() override;

private:
	DecorateData decorateData;
	Ref<DecorateController> controller;
	Ref<Image> imgItem;
	Ref<Text> txtName;
	Ref<Text> txtState;
	CostItem costCoin;
	CostItem costGem;
	Ref<Button> btnBuy;

	COMPONENT(DecorateDetailController, Component, imgItem, txtName, txtState, costCoin, costGem, btnBuy)
};
