/*
 * Steers track 0 of one skeleton's animation state and keeps a static list of controllers, so that
 * one call can freeze or release all with the same tag. A request to play is checked against the
 * state and the current entry's name before it reaches SetAnimation. Listeners on the state's
 * onStart then write speed and end time into each new entry from two optional maps, and a flag for
 * each map records whether its listener is attached. Methods that go through GetState cope with a
 * missing skeleton; those that use skeleton_s directly need it to be there.
 */
#include "game/ui/effects/SpineController.h"

#include "engine/core/Node.h"
#include "engine/motion/SkeletonView.h"
#include "engine/values/Format.h"
#include "game/foundation/Cheat.h"
#include "game/foundation/Utilities.Pictures.h"

#include <algorithm>

namespace QuillBarrow {
	SpineController::SpineController(SkeletonView* skeleton, SPINE_TAG tag) : skeleton_s(skeleton), tag(tag) {
		if (!skeleton) {
			throw Error("SpineControllerSkeleton is null!");
		}
		// A copy, because the error messages need the name just when skeleton_s is empty.
		skeletonName = skeleton->node->name;
		// The list holds bare pointers, so the destructor must take this one out again. A
		// constructor that throws never gets here and leaves nothing behind.
		spineControllers.push_back(this);
	}

	SpineController::~SpineController() {
		Remove();
	}

	void SpineController::PauseAll(SPINE_TAG tag) {
		SetPausing(tag, true);
	}

	void SpineController::ResumeAll(SPINE_TAG tag) {
		SetPausing(tag, false);
	}

	void SpineController::SetPausing(SPINE_TAG tag, bool isPausing) {
		for (SpineController* controller : spineControllers) {
			// Pause uses skeleton_s unchecked, so controllers that have lost theirs are skipped.
			// The tag's state isn't stored: a controller made after PauseAll isn't frozen by it.
			if (controller->HasTag(tag) && controller->skeleton_s) {
				controller->Pause(isPausing);
			}
		}
	}

	void SpineController::Remove(SpineController* controller) {
		// Does nothing when the controller isn't in the list, so the destructor may follow an
		// earlier Remove.
		std::erase(spineControllers, controller);
	}

	void SpineController::Pause(bool isPause) {
		skeleton_s->SetFrozen(isPause);
	}

	bool SpineController::IsPausing() const {
		return skeleton_s->IsFrozen();
	}

	AnimationState* SpineController::GetState() const {
		return skeleton_s ? skeleton_s->GetState() : nullptr;
	}

	AnimationState* SpineController::GetStateOrTell(std::string_view problem) const {
		AnimationState* state = GetState();
		if (!state) {
			Log::Error(std::string(problem) + skeletonName);
		}
		return state;
	}

	bool SpineController::Play(const std::string& name, bool resetIfCurrent) {
		AnimationState* state = GetStateOrTell("Cant play cus the go maybe not active in Hierachy! ");
		if (!state) {
			return false;
		}
		// Asked before SetAnimation, after which the name would match. With "cook" playing,
		// Play("cook") does nothing and returns false; with resetIfCurrent it starts again but
		// still returns false.
		bool isChanged = !IsCurrent(name);
		if (!isChanged && !resetIfCurrent) {
			return false;
		}
		// Comes before anything is touched, so an unknown name leaves pose and track as they were.
		if (NameIsNotExist(name)) {
			throw Error(skeletonName + " not found animation: " + name);
		}
		// Without a connected isLevelStarted no level counts as running, and the pose is reset
		// even if NotSetToSetupPose is set.
		bool keepsPose = NotSetToSetupPose && isLevelStarted && isLevelStarted();
		if (!keepsPose) {
			// Must happen before SetAnimation: the new animation then begins from the set-up pose
			// and an empty track, not from what the last one left.
			skeleton_s->GetSkeleton()->SetToSetupPose();
			state->ClearTrack(0);
		}
		state->SetAnimation(0, name, false);
		skeleton_s->ApplyPose(); // or this frame might still show the set-up pose, in which many pictures are missing
		return isChanged;
	}

	// Unlike Play, this neither resets the pose nor checks the name, and it leaves showing the
	// first pose to the skeleton's own update.
	bool SpineController::PlayLoop(const std::string& name, bool resetIfCurrent) {
		if (!GetStateOrTell("Cant play cus the go maybe not active in Hierachy! ")) {
			return false;
		}
		bool isChanged = !IsCurrent(name);
		Start(name, true, resetIfCurrent);
		return isChanged;
	}

	void SpineController::PlayWithCompleteAction(const std::string& name, Action<> action, bool resetIfCurrent) {
		// Without a state the action is dropped, not kept for later.
		if (GetStateOrTell("Cant play cuz the go maybe not active in Hierachy! ")) {
			StartWithAction(name, false, std::move(action), resetIfCurrent);
		}
	}

	// Null when it plays already and isn't to be reset.
	std::shared_ptr<TrackEntry> SpineController::Start(const std::string& name, bool loop, bool resetIfCurrent) {
		// GetState() is used unchecked here, so callers have to pass GetStateOrTell first.
		return !IsCurrent(name) || resetIfCurrent ? GetState()->SetAnimation(0, name, loop) : nullptr;
	}

	void SpineController::StartWithAction(const std::string& name, bool loop, Action<> action, bool resetIfCurrent) {
		if (auto entry = Start(name, loop, resetIfCurrent)) {
			// Attached to this one entry, not to the state, so cycles of other animations don't
			// run it.
			entry->onComplete.Add([action = std::move(action)](TrackEntry&) { action(); });
		}
	}

	void SpineController::ClearTrack() {
		if (AnimationState* state = GetStateOrTell("Skeleton.AnimationState is null, so cant clear track of spine: ")) {
			state->ClearTrack(0);
		}
	}

	void SpineController::ChangeSkin(const std::string& name) {
		if (!skeleton_s) {
			Log::Error("Cant change skin due to skeleton_s.Skeleton == null, at: " + skeletonName);
			return;
		}
		// The skin goes first, so that the set-up pose is taken with the new skin in place.
		skeleton_s->GetSkeleton()->SetSkin(name);
		skeleton_s->GetSkeleton()->SetToSetupPose();
	}

	void SpineController::AddStartAction(Action<TrackEntry&> action) {
		// Sits on the state and so hears of every animation, whichever method started it. The
		// skeleton must be there.
		skeleton_s->GetState()->onStart.Add(std::move(action));
	}

	void SpineController::AddCompleteAction(Action<TrackEntry&> action) {
		skeleton_s->GetState()->onComplete.Add(std::move(action));
	}

	const std::vector<SkeletonAnimation>& SpineController::GetAnimations() const {
		return skeleton_s->GetSkeleton()->Data().animations;
	}

	bool SpineController::NameIsNotExist(const std::string& name) const {
		return !skeleton_s->GetSkeleton()->Data().FindAnimation(name);
	}

	// The other queries about the present animation come through here, and so they too give their
	// "nothing plays" answer when the skeleton is missing.
	std::shared_ptr<TrackEntry> SpineController::GetCurrentTrack() const {
		AnimationState* state = GetState();
		return state ? state->Current(0) : nullptr;
	}

	bool SpineController::IsCurrent(const std::string& name) const {
		auto entry = GetCurrentTrack();
		return entry && entry->Name() == name;
	}

	std::string SpineController::GetCurrent() const {
		auto entry = GetCurrentTrack();
		return entry ? entry->Name() : "";
	}

	bool SpineController::IsComplete() const {
		auto entry = GetCurrentTrack();
		return entry && entry->IsComplete();
	}

	float SpineController::GetCurrentAnimationPercent() const {
		auto entry = GetCurrentTrack();
		// Measured against end, which SetAnimationEndData may have moved away from the natural
		// length: time 0.5 with end 2 gives 0.25. An end of 0 gives -1 instead of a division by
		// zero.
		return entry && entry->end != 0 ? entry->Time() / entry->end : -1;
	}

	void SpineController::SetPoseAtPercent(float percent) {
		if (auto entry = GetCurrentTrack()) {
			// Values outside 0 to 1 are clamped, so 1.5 lands on the end just as 1 does.
			entry->SetTime(entry->end * std::clamp(percent, 0.f, 1.f));
			skeleton_s->ApplyPose(); // a held skeleton shows it, too
		}
	}

	float SpineController::GetCurrentTimescale() const {
		auto entry = GetCurrentTrack();
		// The entry's own speed alone; the skeleton's time scale isn't included.
		return entry ? entry->speed : -1;
	}

	float SpineController::GetSkeletonTimescale() const {
		return skeleton_s->GetTimeScale();
	}

	void SpineController::SetSkeletonTimescale(float value) {
		skeleton_s->SetTimeScale(value);
	}

	float SpineController::GetAlpha() const {
		return skeleton_s->GetAlpha();
	}

	void SpineController::SetAlpha(float value) {
		Utilities::SetAlpha(skeleton_s, value);
	}

	std::shared_ptr<SpineController::Timescales> SpineController::GetDefaultTimescaleDurations() const {
		if (!skeleton_s) {
			Log::Error("QuillBarrow.SpineController GetDefaultTimescaleDurations - skeleton_s.SkeletonData null at go: " + skeletonName);
			return nullptr;
		}
		auto timescales = std::make_shared<Timescales>();
		for (const SkeletonAnimation& animation : GetAnimations()) {
			// Each begins at speed 1 with its natural length as duration. The map is new on every
			// call, so changing it affects no other controller.
			timescales->emplace(animation.name, SpineTimescaleDuration(animation.length));
		}
		return timescales;
	}

	void SpineController::SetTimescaleOnStartData(std::shared_ptr<Timescales> data) {
		spineTimescaleDurations = std::move(data);
		bool isNeeded = spineTimescaleDurations != nullptr;
		// The map is already swapped here. Replacing one map by another therefore needs no second
		// listener, which would set each speed twice; null after null doesn't touch the skeleton.
		if (isNeeded == addedSetTimescaleFromDataEvent) {
			return;
		}
		auto& onStart = skeleton_s->GetState()->onStart;
		if (isNeeded) {
			onStart.Add(this, &SpineController::SetTimescaleFromData);
		} else {
			onStart.Remove(this, &SpineController::SetTimescaleFromData);
		}
		addedSetTimescaleFromDataEvent = isNeeded;
	}

	void SpineController::SetTimescaleFromData(TrackEntry& entry) {
		if (!spineTimescaleDurations) {
			return; // an action that ran just before has taken the map away
		}
		auto found = spineTimescaleDurations->find(entry.Name());
		// Looked up at each start, which is why later changes to the shared map count from the
		// next animation on.
		entry.speed = found == spineTimescaleDurations->end() ? 1 : found->second.GetTimescale();
		if (Cheat::Get("log SpineController SetTimescaleFromData")) {
			float speed = GetSkeletonTimescale();
			// The last value combines both speeds: a length of 3 at entry speed 2 and skeleton
			// speed 0.5 gives 3 / 2 / 0.5 = 3 seconds.
			Log::Info(Format("SetTimescaleFromData for anim: {0} | {1} | CurrentTimescale: {2} | SkeletonTimescale {3} | track.Animation.Duration  {4} | "
				"now duration: {5}", skeletonName, entry.Name(), GetCurrentTimescale(), speed, entry.Length(), entry.Length() / entry.speed / speed));
		}
	}

	void SpineController::UpdateTimescaleInstant() {
		// The listener acts only when an animation starts, so a speed changed in the map reaches a
		// running one through this call. Without a map the speed stays as it is.
		if (auto entry = GetCurrentTrack()) {
			SetTimescaleFromData(*entry);
		}
	}

	void SpineController::SetAnimationEndData(std::shared_ptr<EndTimes> data) {
		animationEndTimes = std::move(data);
		if (!animationEndTimes) {
			if (addedSetAnimationEndFromDataEvent) {
				skeleton_s->GetState()->onStart.Remove(this, &SpineController::SetAnimationEndFromData);
				addedSetAnimationEndFromDataEvent = false;
			} else {
				Log::Warning("You have not register the event AnimationEndData yet!");
			}
			return;
		}
		if (addedSetAnimationEndFromDataEvent) {
			Log::Warning("You're trying to register the event AnimationEndData twice!");
			return;
		}
		for (const SkeletonAnimation& animation : GetAnimations()) {
			// Writes into the caller's own map, but emplace leaves times that are already there.
			// With "cook" given as 1.5 and lengths of 2 for "cook" and 3 for "burn", the map ends
			// up with 1.5 and 3.
			animationEndTimes->emplace(animation.name, animation.length);
		}
		skeleton_s->GetState()->onStart.Add(this, &SpineController::SetAnimationEndFromData);
		addedSetAnimationEndFromDataEvent = true;
	}

	void SpineController::SetAnimationEndFromData(TrackEntry& entry) {
		// An earlier onStart action may have set the map to null, as in SetTimescaleFromData.
		if (!animationEndTimes) {
			return;
		}
		auto found = animationEndTimes->find(entry.Name());
		entry.end = found == animationEndTimes->end() ? entry.Length() : found->second;
	}
}
