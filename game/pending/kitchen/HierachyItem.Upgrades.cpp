/*
 * Upgrades change nothing, and the effect coroutine finishes without waiting.
 */
#include "game/kitchen/HierachyItem.h"

void HierachyItem::UpgradeAll(bool, bool) {}
void HierachyItem::UpgradeAll(Sprite*) {}

Routine HierachyItem::PlayUpgradeEffect_CRT() {
	co_return;
}
