#include "game/shop/screens/BundleSmallItem.h"

#include "engine/core/Node.h"
#include "game/shop/screens/IAPItem.h"

REGISTER(BundleSmallItem)

void BundleSmallItem::Init(const IAPItemCfg* first, const IAPItemCfg* second, StoreController* store, Second shown) {
	hasSecond = second;
	const IAPItemCfg* packs[] = {first, second};
	for (size_t i = 0; i < iapItem.size(); i++) {
		iapItem[i]->Init(packs[i], store);
		iapItem[i]->UpdateUI();
	}
	SetActiveItemRoot();
	if (shown != Second::Pack) {
		iapItem[1]->node->SetActive(true);
		shown == Second::More ? iapItem[1]->IsViewMore(true) : iapItem[1]->IsViewMoreOfferWall();
	}
}

void BundleSmallItem::SetActiveItemRoot() {
	for (const Ref<IAPItem>& item : iapItem) {
		item->SetActiveItemRoot();
	}
	iapItem[1]->node->SetActive(hasSecond);
}

void BundleSmallItem::DelayHide() {
	for (const Ref<IAPItem>& item : iapItem) {
		item->time_delay_hide = time_delay_hide;
		item->DelayHide();
	}
}
