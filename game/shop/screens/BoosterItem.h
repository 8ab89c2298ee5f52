#pragma once

#include "game/data/TableBooster.h"
#include "game/shop/screens/StoreItem.h"
#include "game/ui/input/DoubleTap.h"

class BoosterController;
class Button;
class StoreController;

// A booster on the shelf: how many the player has, and more of them for gems.
class BoosterItem : public StoreItem {
public:
	void Init(const BoosterItemCfg& cfg, BoosterController* tab, StoreController* store);
	BOOST_TYPE GetBooster() const { return BOOST_TYPE(boosterItemCfg.type); }
	void UpdateSales(bool isOnSale);
	// A lesson gives the booster away.
	void BuyBoostTutorial();

protected:
	void OnStart() override;

private:
	void UpdateUI();
	void UpdateQuantity();
	void CheckBoosterTutorial();
	void OnClickBuyBtn();
	void OnClickBtnNote();
	void ShowBoosterNote();
	void PlayAnimation();

	BoosterItemCfg boosterItemCfg;
	Ref<BoosterController> boosterController;
	Ref<StoreController> storeController;
	bool isLock = false;
	bool isSales = false;
	int boosterCost = 0; // gems for the next tap
	DoubleTap purchase;

	Ref<Text> txtName;
	Ref<Text> txtReward; // how many it gives
	Ref<Text> txtPrice;
	Ref<Node> imgPrice; // the gem beside it
	Ref<Image> imgIcon;
	Ref<Node> imgQuantity;
	Ref<Text> txtQuantity; // what the player has
	Ref<Node> imgSale;
	Ref<Text> txtSale;
	Ref<Button> btnBuy;
	Ref<Button> btnNote; // tells what it is for
	Ref<Button> btnLock; // tells when it will be unlocked

	COMPONENT(BoosterItem, StoreItem, txtName, txtReward, txtPrice, imgPrice, imgIcon, imgQuantity, txtQuantity, imgSale, txtSale, btnBuy, btnNote, btnLock)
};
