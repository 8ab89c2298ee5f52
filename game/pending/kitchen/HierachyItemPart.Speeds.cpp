/*
 * Ignores requests to scale, pause or pose a part's spine. The timescale getters return null, so
 * their result has to be tested before it is read.
 */
#include "game/kitchen/HierachyItemPart.h"

// The value isn't stored: after a call with 2, GetSpineSkeletonTimeScale still returns 1.
void HierachyItemPart::SetSpineSkeletonTimeScale(float) {}
void HierachyItemPart::SetTimescaleOnStartData(TimescaleDurations, bool) {}
void HierachyItemPart::SetAnimationEndData(std::shared_ptr<std::map<std::string, float>>) {}
void HierachyItemPart::SetPoseAtPercent(int) {}
void HierachyItemPart::PauseAndSetPoseAtPercent(int) {}
void HierachyItemPart::ResumeSpine() {}
void HierachyItemPart::UnPauseAndSetPoseAtPercentAndDelayToPause(int) {}

float HierachyItemPart::GetSpineSkeletonTimeScale() const {
	// A factor of 1 leaves any speed or duration multiplied by it unchanged.
	return 1;
}

bool HierachyItemPart::IsParamNegativeOrSpineSkeletonTimeScaleEquals(int value) const {
	return value < 0;
}

float HierachyItemPart::GetSpinePercent() const {
	return -1;
}

TimescaleDurations HierachyItemPart::GetDefaultTimescaleDurations() const {
	return nullptr;
}

TimescaleDurations HierachyItemPart::GetCurrentTimescaleOnStartData() const {
	return nullptr;
}
