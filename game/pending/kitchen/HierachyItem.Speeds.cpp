/*
 * Timescale updates from config, boost, automatic and specific sources all do nothing, so their
 * order doesn't matter.
 */
#include "game/kitchen/HierachyItem.h"

void HierachyItem::RegisterTimescaleOnStartAnimation(QuillBarrow::SpineController*) {}
void HierachyItem::CheckAndUpdateTimescaleDurationsFrom_Config(bool) {}
void HierachyItem::UpdateTimescaleDurationsFrom_BoostTime(bool) {}
void HierachyItem::UpdateTimescaleDurationsFrom_Auto() {}
void HierachyItem::UpdateTimescaleDurationsFrom_Specific(const std::vector<SpecificSpineTimeConfig>&) {}
