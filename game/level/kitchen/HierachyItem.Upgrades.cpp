/*
 * Changes an item's picture after an upgrade and stages the arrival of a new machine.
 * SetAwaitsUpgradeEffect comes first and puts boxes in its place; PlayUpgradeEffect_CRT later
 * takes away the surplus boxes and lets the machine and its contents appear. GetCompanions finds
 * those boxes and contents among the controller's items.
 */
#include "game/level/kitchen/HierachyItem.h"

#include "game/level/LoadRestaurantManager.h"
#include "game/level/kitchen/RestaurantController.h"

void HierachyItem::UpgradeAll(bool isAtlas, bool hasUpgradeSkins) {
	if (!isAtlas || !hasUpgradeSkins || IsCollecitonItem()) {
		return;
	}
	LoadRestaurantManager* loader = LoadRestaurantManager::Instance();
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

void HierachyItem::SetAwaitsUpgradeEffect(bool awaits) {
	for (const auto& part : parts) {
		part->SetAwaitsUnlockEffect(awaits);
	}
	for (HierachyItem* content : GetContents()) {
		for (const auto& part : content->parts) {
			part->SetAwaitsUnlockEffect(awaits);
		}
	}
	ShowBoxes(awaits);
}

std::vector<HierachyItem*> HierachyItem::GetCompanions(bool isInverse) const {
	std::vector<HierachyItem*> companions;
	for (const auto& [name, item] : controller_s->hierachyItems_s) {
		// The name is compared before the conditions are read, so unrelated items needn't have
		// that record. The item itself is left out, as its quantity may follow its own upgrade.
		if (item.get() != this && controller_s->GetQuantityUpgradeIndexFromItemName(name) == Name
			&& item->container_s->creationConditionsData->inverse == isInverse) {
			companions.push_back(item.get());
		}
	}
	return companions;
}

void HierachyItem::ShowBoxes(bool areAllClosed) {
	for (HierachyItem* box : GetBoxes()) {
		// With 4 positions and a CurrentQuantity of 1, closing shows 4 boxes and opening leaves 1.
		// No events are raised, so listeners don't take it for play.
		box->SetActiveFirstParts(areAllClosed ? box->Count() : box->CurrentQuantity, false);
	}
}

Routine HierachyItem::PlayUpgradeEffect_CRT() {
	Ref<HierachyItem> item = this; // the restaurant may be left meanwhile
	ShowBoxes(false);
	for (HierachyItem* content : GetContents()) {
		for (const auto& part : content->parts) {
			if (part->IsActive()) {
				part->GrowIn();
			} else {
				// Hidden parts have no effect to play, but must stop waiting or they would still
				// be held back when shown later.
				part->SetAwaitsUnlockEffect(false);
			}
		}
	}
	// After each wait the item may be gone, so it is tested before it is used again. The contents
	// above need no test, as nothing waits before them.
	for (int i = 0; item && i < item->Count(); i++) {
		if (item->IsActive(i)) {
			item->GetPart(i)->PlayEffectUnlockNew();
			co_await NextFrame();
		} else {
			item->GetPart(i)->SetAwaitsUnlockEffect(false);
		}
	}
}
