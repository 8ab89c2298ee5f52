#pragma once

#include "engine/motion/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/shop/TableIAP.h"

class StoreController;

// A pack of gems in a list of them: on the shop's tab of gems, in pairs below its bundles, and in the small offer for missing
// gems. The last place of a list can show the way to more instead.
class IAPItem : public Component {
public:
	float time_delay_show = -1; // real seconds
	float time_delay_hide = 0.01f;

	// Without a pack it is only a place for something else.
	void Init(const IAPItemCfg* cfg, StoreController* store);
	virtual void UpdateUI();
	void SetDelayShow();
	void DelayHide();
	void IsViewMore(bool isShown);
	void IsViewMoreOfferWall();
	void SetActiveItemRoot() { IsViewMore(false); }

	virtual void OnClickBtnMore();
	virtual void OnClickBuyBtn();
	void OnClickBtnOfferWall();
	void OnClickBtnOfferWallInfor();

protected:
	void OnStart() override;
	void OnEnable() override;
	// Those of unlimited hearts, if there are any among these.
	void ShowHearts(const std::vector<GameRewardItem>& rewards);

	std::optional<IAPItemCfg> iapItemCfg;
	GameRewards currentRewards; // what it gives
	Ref<StoreController> storeController;
	Ref<Node> root; // appears and leaves
	Ref<Node> itemRoot;
	Ref<Node> viewMore;
	Ref<Node> viewMoreOfferWall;
	Ref<Node> imgBG;
	Ref<Text> txtReward;
	Ref<Image> imgIcon;
	Ref<Node> imgPackType;
	Ref<Text> txtPackType;
	Ref<Image> imgHeart;
	Ref<Text> txtHeart;
	Ref<Node> imgDiscount;
	Ref<Text> txtDiscount;
	Ref<Text> txtNewReward;
	Ref<Button> btnBuy;
	Ref<Button> btnMore;
	Ref<Button> btnViewMoreOfferWall;
	Ref<Button> btnOfferWall;
	Ref<Button> btnOfferWallInfor;
	Ref<Animator> anim;
	bool firt_time_show = true;

	COMPONENT(IAPItem, Component, root, itemRoot, viewMore, viewMoreOfferWall, imgBG, txtReward, imgIcon, imgPackType, txtPackType, imgHeart, txtHeart,
		imgDiscount, txtDiscount, txtNewReward, btnBuy, btnMore, btnViewMoreOfferWall, btnOfferWall, btnOfferWallInfor, anim)
};
