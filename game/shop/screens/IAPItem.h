#pragma once

#include "game/shop/TableIAP.h"
#include "game/shop/screens/StoreItem.h"

#include <optional>

class Button;
class StoreController;

// A pack of gems in a list of them: on the shop's tab of gems, in pairs beside its bundles, and in the small offer for missing
// gems. The last place of a list can show the way to more instead.
class IAPItem : public StoreItem {
public:
	// cfg may be null where IsViewMore or IsViewMoreOfferWall follows.
	void Init(const IAPItemCfg* cfg, StoreController* store);
	virtual void UpdateUI();
	void IsViewMore(bool isShown);
	void IsViewMoreOfferWall();
	void SetActiveItemRoot() { IsViewMore(false); }

	virtual void OnClickBtnMore();
	virtual void OnClickBuyBtn();

protected:
	void OnStart() override;

	std::optional<IAPItemCfg> iapItemCfg;
	GameRewards currentRewards; // what it gives
	Ref<StoreController> storeController;
	Ref<Text> txtReward;
	Ref<Image> imgIcon;
	Ref<Button> btnBuy;

private:
	void Show(const Node* face);

	Ref<Node> imgBG;
	Ref<Node> itemRoot;
	// The way to more. Templates without these parts have none.
	Ref<Node> viewMore;
	Ref<Button> btnMore;
	Ref<Node> viewMoreOfferWall;
	Ref<Button> btnViewMoreOfferWall;
	Ref<Button> btnOfferWall;
	Ref<Button> btnOfferWallInfor;

	COMPONENT(IAPItem, StoreItem, txtReward, imgIcon, btnBuy, imgBG, itemRoot, viewMore, btnMore, viewMoreOfferWall, btnViewMoreOfferWall, btnOfferWall,
		btnOfferWallInfor)

	// --- nothing calls these yet ---
public:
	// Its picture and its place on the shelf.
	StoreItemCfg GetLayout() const;
};
