/*
 * Layers a reward's picture around the top bar, switches on a light after the given time and
 * destroys itself a second later.
 */
#include "game/spare/ItemMover.h"

#include "engine/core/Node.h"
#include "engine/drawing/Sprite.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "game/data/GameRewardItem.h"
#include "game/data/GameUtils.Restaurants.h"
#include "game/data/ResourceManager.h"
#include "game/economy/UITopbarManager.h"

REGISTER(ItemMover)

void ItemMover::Show(const GameRewardItem* reward, float timeDuration) {
	if (reward) {
		// The sprite arrives through a callback, and the layers and the timing below don't depend
		// on it.
		ResourceManager::LoadSpriteFromCommonAtlas(GameUtils::GetRewardIcon(*reward), Action<Sprite*>(this, [this](Sprite* sprite) { imgReward->SetSprite(sprite); }));
	}
	// With the top bar at 10, the blur lies at 9, the touch canvas at 11 and the picture at 12.
	int order = UITopbarManager::GetTopBarOrder();
	currentCanvas->SetSortingOrder(order + 2);
	touchCanvas->SetSortingOrder(order + 1);
	blurCanvas->SetSortingOrder(order - 1);
	StartRoutine(Shine(timeDuration));
}

Routine ItemMover::Shine(float delay) {
	co_await Seconds(delay);
	lightRotate->SetActive(true);
	co_await Seconds(1);
	node->Destroy();
}
