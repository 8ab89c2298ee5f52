#pragma once

#include "game/shop/TableFailurePack.h"
#include "game/shop/screens/OfferPopup.h"

class Image;

// Offers one booster against the way in which the player keeps losing. StarterPackManager::ShowPackFailByModel opens it.
class StarterPackFailNew : public OfferPopup {
public:
	void OnShow() override;
	void OnClickBtnClose() override;

protected:
	void OnStart() override;

private:
	void OnClickBtnBuy();

	StarterPackFailModel currentModel;

	Ref<Text> txtTitle;
	Ref<Text> txtSale;
	Ref<Text> txtNumBoost;
	Ref<Image> imgBoost;
	Ref<Button> btnBuy;

	COMPONENT(StarterPackFailNew, OfferPopup, txtTitle, txtSale, txtNumBoost, imgBoost, btnBuy)
};
