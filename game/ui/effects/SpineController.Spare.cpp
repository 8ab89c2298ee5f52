/*
 * Queues, holds and examines the animations of a skeleton, mostly through the entry that
 * GetCurrentTrack returns. Without an entry the holding does nothing, GetNext answers with an
 * empty name and the remaining time is -1. Queue, SetSetupPose and Duration use skeleton_s
 * directly and need it to be set.
 */
#include "engine/core/Node.h"
#include "engine/motion/SkeletonView.h"
#include "engine/values/Format.h"
#include "game/ui/effects/SpineController.h"

namespace QuillBarrow {
	void SpineController::PlayLoopWithCompleteAction(const std::string& name, Action<> action, bool resetIfCurrent) {
		// Without a state nothing starts, and the action is dropped.
		if (GetStateOrTell("Cant play cus the go maybe not active in Hierachy! ")) {
			StartWithAction(name, true, std::move(action), resetIfCurrent);
		}
	}

	void SpineController::Add(const std::string& name) {
		Queue(name, false);
	}

	void SpineController::AddLoop(const std::string& name) {
		Queue(name, true);
	}

	void SpineController::Queue(const std::string& name, bool loop) {
		auto entry = GetCurrentTrack();
		// Asking again for the animation that comes next only changes its loop flag, so repeated
		// calls don't pile up. Just the very next entry is compared: while A plays with B and C
		// waiting, adding C appends a second C.
		if (entry && entry->Next() && entry->Next()->Name() == name) {
			entry->Next()->loop = loop;
		} else {
			skeleton_s->GetState()->AddAnimation(0, name, loop);
		}
	}

	void SpineController::SetToFirstFrameAndTrackTimeScaleZero(bool isHeld) {
		auto entry = GetCurrentTrack();
		if (entry && isHeld) {
			entry->SetTime(0);
			entry->speed = 0;
		} else if (entry) {
			// Releasing sets the speed to 1, whatever it was before the hold.
			entry->speed = 1;
		}
	}

	void SpineController::SetSetupPose() {
		skeleton_s->GetSkeleton()->SetPicturesToSetupPose();
	}

	void SpineController::AddCompleteActionCurrentTrack(Action<TrackEntry&> action) {
		if (auto entry = GetCurrentTrack()) {
			entry->onComplete.Add(std::move(action));
		}
	}

	Node* SpineController::GetGo() const {
		return skeleton_s ? skeleton_s->node : nullptr;
	}

	std::string SpineController::GetNext() const {
		auto entry = GetCurrentTrack();
		return entry && entry->Next() ? entry->Next()->Name() : "";
	}

	float SpineController::GetRemainingPlayingTimeOfCurrentAnimation() const {
		auto entry = GetCurrentTrack();
		// An end of 0 also gives -1. An end of 2 at time 0.5 leaves 1.5, which isn't divided by
		// the entry's speed.
		return entry && entry->end != 0 ? entry->end - entry->Time() : -1;
	}

	float SpineController::Duration(const std::string& name) const {
		const SkeletonAnimation* animation = skeleton_s->GetSkeleton()->Data().FindAnimation(name);
		if (!animation) {
			throw Error(skeletonName + " not found animation: " + name);
		}
		// A duration listed here takes precedence over the length in the skeleton's data, but the
		// animation must exist there in either case, or the check above throws.
		if (spineTimescaleDurations) {
			auto found = spineTimescaleDurations->find(name);
			if (found != spineTimescaleDurations->end()) {
				return found->second.GetDuration();
			}
		}
		return animation->length;
	}

	std::string SpineController::GetLogInfo() const {
		std::string isActive, alpha, isFrozen, index, name, scale, place;
		// Without an object these seven stay null in the text, while the animation's name,
		// percentage and completion are asked for regardless.
		isActive = alpha = isFrozen = index = name = scale = place = "null";
		if (Node* go = GetGo()) {
			isActive = ToText(go->IsActive());
			alpha = ToText(GetAlpha());
			isFrozen = ToText(IsPausing());
			index = ToText(go->GetSiblingIndex());
			name = go->name;
			scale = Describe(go->GetLocalScale());
			place = Describe(go->GetLocalPosition());
		}
		return Format("go active self = {0}, anim = {1}, anim percent = {2}, alpla = {3}, freeze = {4}, completed = {5}, sibIdx = {6}, go = {7}, "
			"scale = {8}, pos = {9}",
			isActive, GetCurrent(), GetCurrentAnimationPercent(), alpha, isFrozen, IsComplete(), index, name, scale, place);
	}
}
