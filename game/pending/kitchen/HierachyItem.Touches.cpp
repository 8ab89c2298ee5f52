/*
 * Touch setup records nothing, and the auto-serving check serves nothing.
 */
#include "game/kitchen/HierachyItem.h"

void HierachyItem::Setup_InteractToChangeStateData() {}
void HierachyItem::Setup_InteractToHideData() {}
void HierachyItem::Setup_InteractToServeData() {}
void HierachyItem::CheckForAutoServing() {}
