/*
 * Levels passed here leave the item's spine speed as it was.
 */
#include "game/kitchen/SpineTimescaleByItem.h"

void SpineTimescaleByItem::UpdateLevels(const std::vector<DataRowEndless>*, HierachyItem*, QuillBarrow::SpineController*) {}
