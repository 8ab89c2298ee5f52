/*
 * Reads and sets the speed, progress and pose of a part's skeleton by handing the calls to its
 * animation controller. Without a skeleton the speed calls and the setters of timing data raise an
 * error, while the other getters return -1 or null and posing or resuming does nothing.
 */
#include "game/level/kitchen/HierachyItemPart.h"

#include "engine/motion/Tween.h"
#include "engine/values/Format.h"
#include "game/level/GameplayManager.h"
#include "game/ui/effects/SpineController.h"

float HierachyItemPart::GetSpineSkeletonTimeScale() const {
	CheckAndThrowIfNotSpine("Can not get SpineSkeletonTimeScale.");
	return animation->GetSkeletonTimescale();
}

void HierachyItemPart::SetSpineSkeletonTimeScale(float value) {
	CheckAndThrowIfNotSpine("Can not set SpineSkeletonTimeScale, value = " + ToText(value));
	animation->SetSkeletonTimescale(value);
}

bool HierachyItemPart::IsParamNegativeOrSpineSkeletonTimeScaleEquals(int value) const {
	// A negative value matches before the speed is read, so it also works for a part without a
	// skeleton; 0 and above raise an error there.
	return value < 0 || GetSpineSkeletonTimeScale() == float(value);
}

float HierachyItemPart::GetSpinePercent() const {
	return animation ? animation->GetCurrentAnimationPercent() : -1;
}

TimescaleDurations HierachyItemPart::GetDefaultTimescaleDurations() const {
	return animation ? animation->GetDefaultTimescaleDurations() : nullptr;
}

TimescaleDurations HierachyItemPart::GetCurrentTimescaleOnStartData() const {
	return animation ? animation->GetTimescaleOnStartData() : nullptr;
}

void HierachyItemPart::SetTimescaleOnStartData(TimescaleDurations data, bool instant) {
	CheckAndThrowIfNotSpine("Can not set TimescaleOnStartData.");
	animation->SetTimescaleOnStartData(std::move(data));
	if (instant) {
		animation->UpdateTimescaleInstant();
	}
}

void HierachyItemPart::SetAnimationEndData(std::shared_ptr<std::map<std::string, float>> endTimes) {
	CheckAndThrowIfNotSpine("Can not set AnimationEndData.");
	animation->SetAnimationEndData(std::move(endTimes));
}

// --- poses ---

void HierachyItemPart::SetPoseAtPercent(int percent) {
	if (animation) {
		// Divided as a float: 25 becomes 0.25, where whole numbers would give 0 for everything
		// below 100.
		animation->SetPoseAtPercent(percent / 100.f);
	}
}

void HierachyItemPart::PauseAndSetPoseAtPercent(int percent) {
	SetPoseAtPercent(percent);
	// The speed stays 0 until it is set again; SetState puts it back to 1 when it starts an
	// animation.
	SetSpineSkeletonTimeScale(0);
}

void HierachyItemPart::ResumeSpine() {
	if (animation) {
		animation->Resume();
	}
}

void HierachyItemPart::UnPauseAndSetPoseAtPercentAndDelayToPause(int percent) {
	ResumeSpine();
	SetPoseAtPercent(percent);
	Tween::DelayedCall(1, {this, [this] {
		// Asked when the second is over, not at the start: if the level has gone on by then, the
		// skeleton keeps running.
		if (animation && Gameplay::GameplayManager::IsHeld()) {
			animation->Pause();
		}
	}});
}
