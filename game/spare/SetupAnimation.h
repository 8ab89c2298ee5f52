#pragma once

#include "engine/core/Component.h"
#include "engine/motion/AnimationState.h"

#include <string>

class SkeletonView;

namespace Nim::Tools {
	// Plays the named animations of a skeleton that stands in the scene, and turns it round. Without a skeleton nothing happens.
	class SetupAnimation : public Component {
	public:
		virtual void SetFlipX(bool isFlipped);
		virtual void SetFlipY(bool isFlipped);
		virtual void SetSkin(const std::string& name);
		// An event of the animation came.
		virtual void Event(TrackEntry&, const SkeletonEvent&) {}
		// An animation that plays already goes on.
		virtual void SetAnimation(const std::string& name, bool loop);
		virtual void ResetAnimation(const std::string& name, bool loop);
		virtual void SetTimeScale(float value);
		// -1 without a skeleton.
		virtual float GetTimeScale();

	protected:
		void OnCreate() override;
		void OnStart() override;

	private:
		Ref<SkeletonView> skeletonAnimation;

		COMPONENT(SetupAnimation, Component)
	};
}
