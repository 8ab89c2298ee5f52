#include "game/shop/screens/IAPItem.h"

#include "engine/drawing/Sprite.h"
#include "engine/ui/Button.h"
#include "game/ads/IronSourceOfferWallManager.h"
#include "game/shop/screens/BundleController.h"
#include "game/shop/screens/StoreController.h"
#include "game/ui/sound/AudioManager.h"

REGISTER(IAPItem)

void IAPItem::Init(const IAPItemCfg* cfg, StoreController* store) {
	iapItemCfg = cfg ? std::optional(*cfg) : std::nullopt;
	currentRewards = cfg ? cfg->rewards : GameRewards();
	storeController = store;
}

void IAPItem::OnStart() {
	btnBuy->onClick.Add(this, &IAPItem::OnClickBuyBtn);
	if (viewMore) {
		btnMore->onClick.Add(this, &IAPItem::OnClickBtnMore);
		btnViewMoreOfferWall->onClick.Add(this, &IAPItem::OnClickBtnMore);
		btnOfferWall->onClick.Add(&IronSourceOfferWallManager::Open);
		btnOfferWallInfor->onClick.Add(Action<>(this, [this] { storeController->ShowOfferWallInfor(); }));
	}
}

void IAPItem::UpdateUI() {
	if (!iapItemCfg || !currentRewards.HasReward()) {
		return;
	}
	txtReward->SetText(currentRewards.config.front().quantity);
	imgIcon->SetSprite(StoreController::GetStoreSprite(iapItemCfg->img));
	ShowHearts(iapItemCfg->rewards.config);
	ShowMarks(iapItemCfg->packageType, iapItemCfg->discount, iapItemCfg->rewards_new);
}

// --- the way to more ---

void IAPItem::Show(const Node* face) {
	for (const Ref<Node>& one : {itemRoot, viewMore, viewMoreOfferWall}) {
		one->SetActive(one.Get() == face);
	}
	imgBG->SetActive(face != viewMoreOfferWall);
}

void IAPItem::IsViewMore(bool isShown) {
	Show(isShown ? viewMore : itemRoot);
}

void IAPItem::IsViewMoreOfferWall() {
	Show(viewMoreOfferWall);
}

void IAPItem::OnClickBtnMore() {
	storeController->ShowAllBundles();
}

void IAPItem::OnClickBuyBtn() {
	AudioManager::PlaySoundBtn();
	storeController->BuyProduct(btnBuy->node, currentRewards, {{"change_type", "BUY_WHISKS_PACKS"}, {"location", "SHOP"}});
}

// --- nothing calls these yet ---

StoreItemCfg IAPItem::GetLayout() const {
	Vector2 place = node->GetAnchoredPosition();
	Vector2 icon = imgIcon->node->GetAnchoredPosition();
	Vector2 size = imgIcon->node->GetSize();
	const Sprite* picture = imgIcon->GetSprite();
	return {.img = picture ? picture->name : "", .posX = place.x, .posY = place.y, .iconPosX = icon.x, .iconPosY = icon.y, .iconWidth = size.x,
		.iconHeight = size.y};
}
