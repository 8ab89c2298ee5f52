#pragma once

#include "engine/ui/Image.h"
#include "game/level/GameplayPopupBaseController.h"

// Sells one kind of booster, before a level or while it stands still: as many as the player can pay, up to three. The kind
// stands in GameplayManager::CurrentBuyBoosterPopupType.
class BuyBoosterPopupController : public GameplayPopupBaseController {
public:
	void OnShow() override;
	void OnClickBtnClose() override { OnPressed_Close(); }

protected:
	void UpdateUI() override;

private:
	void ChooseQuantity();
	void OnPressed_Buy();
	void OnPressed_Close();
	void AddNumBoostByType();

	int numberBuy = 1;
	int priceBoost = 0;
	Ref<Text> titleText;
	Ref<Text> contentText;
	Ref<Text> gemNeededText;
	Ref<Text> txtBuy;
	Ref<Image> imageBoost;
	Ref<Button> btnBuy;

	COMPONENT(BuyBoosterPopupController, GameplayPopupBaseController, titleText, contentText, gemNeededText, txtBuy, imageBoost, btnBuy)
};
