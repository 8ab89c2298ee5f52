#include "game/shop/screens/StoreItem.h"

#include "game/data/GameUtils.Restaurants.h"
#include "game/shop/StoreManager.h"
#include "game/shop/screens/StoreController.h"
#include "game/ui/texts/I18nExtension.h"

REGISTER(StoreItem)

void StoreItem::OnEnable() {
	if (!firt_time_show) {
		SetDelayShow();
	}
}

void StoreItem::SetDelayShow() {
	root->SetActive(false);
	appearing.Kill();
	appearing = Tween::DelayedCall(time_delay_show, this, &StoreItem::Appear);
}

void StoreItem::Appear() {
	firt_time_show = false;
	root->SetActive(true);
}

void StoreItem::DelayHide() {
	Tween::DelayedCall(time_delay_hide, {this, [this] { anim->SetTrigger("hide"); }});
}

void StoreItem::ShowMarks(int packageType, int discount, const GameRewards& newRewards) {
	bool isMarked = packageType == 1 || packageType == 2;
	imgPackType->SetActive(isMarked);
	highlight->SetActive(isMarked);
	I18nExtension::SetTextI18n(txtPackType, packageType == 1 ? "IAP/MostPopular" : "IAP/BestValue");

	bool isSale = StoreManager::NeedShowSale();
	imgDiscount->SetActive(isSale && discount > 0);
	I18nExtension::SetTextI18n(txtDiscount, "IAP/sales_text3", {{"VAL", std::to_string(discount)}});
	const GameRewardItem* gems = isSale ? GameUtils::FindGameRewardItem(newRewards.config, REWARD_TYPE::GEM) : nullptr;
	txtNewReward->node->SetActive(gems);
	txtNewReward->SetText(gems ? gems->quantity : 0);
}

void StoreItem::ShowHearts(const std::vector<GameRewardItem>& rewards) {
	const GameRewardItem* hearts = GameUtils::FindGameRewardItem(rewards, REWARD_TYPE::HEART);
	imgHeart->node->SetActive(hearts);
	if (hearts) {
		imgHeart->SetSprite(StoreController::GetSprite(GameUtils::GetGameRewardItemSpriteName(*hearts)));
		txtHeart->SetText(hearts->GetQuantityText());
	}
}
