#pragma once

#include "engine/core/Component.h"
#include "engine/motion/AnimationState.h"

#include <string>

class SkeletonView;

namespace Nim::Tools {
	// Plays the named animations of the skeleton beside it. The base of what reacts to events in them: chests, gift boxes, hearts.
	// Without a skeleton nothing happens.
	class SetupAnimationCanvas : public Component {
	public:
		// Listens to the skeleton's events.
		virtual void InitEvent();
		virtual void SetTimeScale(float value);
		virtual void SetSkin(const std::string& name);
		// Called for each event of the animation. An event called "sound" names a clip, which is played. Overriders call the base.
		virtual void Event(TrackEntry& entry, const SkeletonEvent& event);
		// Plays an animation, unless it is the one that was asked for last.
		virtual void SetAnimation(const std::string& name, bool loop);

	protected:
		void OnStart() override;
		// Null when there is none.
		SkeletonView* GetSkeleton() const;

		COMPONENT(SetupAnimationCanvas, Component)

		// --- nothing calls these yet ---
	public:
		// Plays an animation like SetAnimation, but one that plays already is an error in the log.
		virtual void SetAnimation2(const std::string& name, bool loop);
		// Starts the animation anew, also when it plays already.
		virtual void ResetAnimation(const std::string& name, bool loop);
	};
}
