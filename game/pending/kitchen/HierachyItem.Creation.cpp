/*
 * Creation setup builds no data, and the creation state checks change nothing.
 */
#include "game/kitchen/HierachyItem.h"

void HierachyItem::Setup_RestaurantItemData() {}
void HierachyItem::Setup_CreateOtherItemWhenChangeStateData() {}
void HierachyItem::Setup_CreationSpineStateData() {}
void HierachyItem::Setup_InteractToCreateOtherItemData() {}
void HierachyItem::Setup_Couple() {}
void HierachyItem::CheckAndSetStateWithDelayAtCreateItem(const PlaySpine&, HierachyItemPart*) {}
void HierachyItem::CheckAndSetCurrentCreationSpineState() {}

QuillBarrow::BOOL_EXTRA HierachyItem::CanCreateWhenSamePosition(int) const {
	// The same answer for every argument, so the position plays no part in it.
	return QuillBarrow::BOOL_EXTRA::USELESS;
}
