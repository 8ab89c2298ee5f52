#include "game/kitchen/HierachyItem.h"

#include "game/kitchen/RestaurantController.h"
#include "game/level/LoadRestaurantManager.h"

void HierachyItem::UpgradeAll(bool isAtlas, bool hasUpgradeSkins) {
	if (!isAtlas || !hasUpgradeSkins || IsCollecitonItem()) {
		return;
	}
	auto* loader = LoadRestaurantManager::Instance();
	int restaurant = controller_s->Restaurant;
	UpgradeAll(loader->GetAtlasSprite(restaurant, loader->AtlasSpriteName(restaurant, Name)));
}

void HierachyItem::UpgradeAll(Sprite* sprite) {
	if (!sprite) {
		return;
	}
	for (const auto& part : parts) {
		part->UpdateSprite(sprite);
	}
}

Routine HierachyItem::PlayUpgradeEffect_CRT() {
	Ref<HierachyItem> item = this; // the restaurant may be left meanwhile
	for (int i = 0; item && i < item->Count(); i++) {
		if (item->IsActive(i)) {
			item->GetPart(i)->PlayEffectUnlockNew();
			co_await NextFrame();
		}
	}
}
