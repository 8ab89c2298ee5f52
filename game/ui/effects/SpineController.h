#pragma once

#include "engine/core/Action.h"
#include "engine/motion/AnimationState.h"
#include "game/ui/effects/SpineTimescaleDuration.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Node;
class SkeletonView;

// Which skeletons stand still together.
enum class SPINE_TAG : int {
	GAMEPLAY, // kitchen items and customers: they stop with the level
	NONE,     // everything else
};

namespace QuillBarrow {
	// Plays the animations of one skeleton, one at a time: a part of a kitchen item, a customer, a reward.
	//
	//	controller = std::make_unique<QuillBarrow::SpineController>(node->Get<SkeletonView>(), SPINE_TAG::GAMEPLAY);
	//	controller->AddCompleteAction({this, &Grill::OnAnimationComplete});
	//	controller->Play("cook");
	//
	// Whoever makes it owns it. Four things slow it down or hold it, independently of each other: the speed of an animation (its speed
	// map), that of the whole skeleton (SetSkeletonTimescale), Pause, and a hidden object.
	// Actions may play something else at once. Give the skeleton its data first: new data drops the actions that were added here.
	class SpineController : public Object {
	public:
		using Timescales = std::map<std::string, SpineTimescaleDuration>;
		using EndTimes = std::map<std::string, float>;

		// Raises an error without a skeleton.
		SpineController(SkeletonView* skeleton, SPINE_TAG tag);
		~SpineController() override;

		// --- standing still ---
		static void PauseAll(SPINE_TAG tag);
		static void ResumeAll(SPINE_TAG tag);
		// From now on PauseAll and ResumeAll leave it alone.
		static void Remove(SpineController* controller);
		void Remove() { Remove(this); }
		bool HasTag(SPINE_TAG tag) const { return this->tag == tag; }
		void Pause() { Pause(true); }
		void Resume() { Pause(false); }
		void Pause(bool isPause);
		bool IsPausing() const;

		// --- playing ---
		// Play and PlayLoop tell whether the name is another one than before. What plays already goes on, unless it is to be reset.
		// Play starts from the set-up pose and raises an error when there is no such animation.
		bool Play(const std::string& name, bool resetIfCurrent = false);
		bool PlayLoop(const std::string& name, bool resetIfCurrent = false);
		// The action runs after each cycle. When the animation goes on instead of starting, it is not attached.
		void PlayWithCompleteAction(const std::string& name, Action<> action, bool resetIfCurrent = false);
		void ClearTrack();
		void ChangeSkin(const std::string& name);
		// Play keeps the pose while a level is being played.
		bool NotSetToSetupPose = false;
		// Tells whether a level is being played. Start-up connects it.
		static inline bool (*isLevelStarted)() = nullptr;

		// --- notifications ---
		// Runs whenever an animation begins: once for each Play, not for each cycle. By then it is the current one.
		void AddStartAction(Action<TrackEntry&> action);
		// Runs after each cycle, also when the time was set to its end.
		void AddCompleteAction(Action<TrackEntry&> action);

		// --- what there is ---
		const std::vector<SkeletonAnimation>& GetAnimations() const;
		bool NameIsNotExist(const std::string& name) const;
		// Null when nothing plays.
		std::shared_ptr<TrackEntry> GetCurrentTrack() const;
		// Its name; empty when nothing plays.
		std::string GetCurrent() const;
		// Whether at least one cycle is over.
		bool IsComplete() const;
		// From 0 to 1; -1 when nothing plays.
		float GetCurrentAnimationPercent() const;
		void SetPoseAtPercent(float percent);
		// -1 when nothing plays.
		float GetCurrentTimescale() const;
		float GetSkeletonTimescale() const;
		// 0 holds the part, whether the level pauses or not.
		void SetSkeletonTimescale(float value);
		float GetAlpha() const;
		void SetAlpha(float value);

		// --- speeds and ends ---
		// All animations at their natural speed, for a map of one's own. Null without a skeleton.
		std::shared_ptr<Timescales> GetDefaultTimescaleDurations() const;
		const std::shared_ptr<Timescales>& GetTimescaleOnStartData() const { return spineTimescaleDurations; }
		// From now on each animation begins at its speed in the map; null ends that. The map stays the caller's: later changes count.
		// An animation that it lacks plays at its natural speed.
		void SetTimescaleOnStartData(std::shared_ptr<Timescales> data);
		// Gives the present animation its speed too.
		void UpdateTimescaleInstant();
		// The same for the moments at which animations count as complete. What the map lacks is added.
		void SetAnimationEndData(std::shared_ptr<EndTimes> data);

	private:
		static void SetPausing(SPINE_TAG tag, bool isPausing);
		AnimationState* GetState() const;
		AnimationState* GetStateOrTell(std::string_view problem) const;
		bool IsCurrent(const std::string& name) const;
		std::shared_ptr<TrackEntry> Start(const std::string& name, bool loop, bool resetIfCurrent);
		void StartWithAction(const std::string& name, bool loop, Action<> action, bool resetIfCurrent);
		void SetTimescaleFromData(TrackEntry& entry);
		void SetAnimationEndFromData(TrackEntry& entry);

		static inline std::vector<SpineController*> spineControllers;

		Ref<SkeletonView> skeleton_s;
		std::string skeletonName;
		SPINE_TAG tag = SPINE_TAG::NONE;
		std::shared_ptr<Timescales> spineTimescaleDurations;
		bool addedSetTimescaleFromDataEvent = false;
		std::shared_ptr<EndTimes> animationEndTimes;
		bool addedSetAnimationEndFromDataEvent = false;

		// --- nothing calls these yet ---
	public:
		// Goes on without end; the action runs after each cycle. When the animation plays already, it is not attached.
		void PlayLoopWithCompleteAction(const std::string& name, Action<> action, bool resetIfCurrent = false);
		// Play an animation once all that was asked for before is over.
		void Add(const std::string& name);
		void AddLoop(const std::string& name);
		// Holds the present animation at its beginning, or lets it go on.
		void SetToFirstFrameAndTrackTimeScaleZero(bool isHeld);
		// Puts back only the pictures; the bones stay.
		void SetSetupPose();
		// Runs after each cycle, but only of the animation that plays now.
		void AddCompleteActionCurrentTrack(Action<TrackEntry&> action);

		Node* GetGo() const;
		// The name of the animation that comes next; empty when there is none.
		std::string GetNext() const;
		// In seconds; -1 when nothing plays.
		float GetRemainingPlayingTimeOfCurrentAnimation() const;
		// Seconds that the animation takes at its speed in the data of SetTimescaleOnStartData. Raises an error when there is no such animation.
		float Duration(const std::string& name) const;
		std::string GetLogInfo() const;

	private:
		void Queue(const std::string& name, bool loop);
	};
}
