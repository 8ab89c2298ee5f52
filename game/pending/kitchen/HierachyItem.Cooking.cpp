/*
 * Leaves cooking setup empty: no flow, timer, sound or smoke data is built. DelayBurnt starts
 * nothing, so CancelLeanDelayBurnt has nothing to cancel.
 */
#include "game/kitchen/HierachyItem.h"
#include "game/kitchen/components/ChangeStateToChangeStateData.h"

void HierachyItem::Setup_StateFlowData() {}
void HierachyItem::Setup_ShowFoodTimerData() {}
void HierachyItem::Setup_ChangeStateToChangeStateData(const std::optional<ChangeStateToChangeStateData>&) {}
void HierachyItem::Setup_AnimationMeaning() {}
void HierachyItem::Setup_SpineComplete() {}
void HierachyItem::Setup_SoundMaster() {}
void HierachyItem::Setup_SmokeItem() {}

void HierachyItemPart::DelayBurnt(const std::string&) {}
void HierachyItemPart::CancelLeanDelayBurnt() {}
