/*
 * Passes calls on to the SkeletonView beside it, which OnCreate looks up once and each call checks
 * for. SetAnimation compares the name with what plays on track 0 and leaves the change to
 * ResetAnimation. Events of the animation state arrive in Event, which derived classes can
 * override.
 */
#include "game/spare/SetupAnimation.h"

#include "engine/core/Node.h"
#include "engine/motion/SkeletonView.h"

namespace Nim::Tools {
	REGISTER(SetupAnimation)

	void SetupAnimation::OnCreate() {
		skeletonAnimation = node->Get<SkeletonView>();
	}

	void SetupAnimation::OnStart() {
		if (skeletonAnimation) {
			skeletonAnimation->GetState()->onEvent.Add(this, &SetupAnimation::Event);
		}
	}

	void SetupAnimation::SetFlipX(bool isFlipped) {
		if (skeletonAnimation) {
			// Written straight into the skeleton, so the view has to be marked afterwards to show
			// it.
			skeletonAnimation->GetSkeleton()->flipX = isFlipped;
			skeletonAnimation->MarkDirty();
		}
	}

	void SetupAnimation::SetFlipY(bool isFlipped) {
		if (skeletonAnimation) {
			skeletonAnimation->GetSkeleton()->flipY = isFlipped;
			skeletonAnimation->MarkDirty();
		}
	}

	void SetupAnimation::SetSkin(const std::string& name) {
		if (skeletonAnimation) {
			skeletonAnimation->GetSkeleton()->SetSkin(name);
			skeletonAnimation->MarkDirty();
		}
	}

	void SetupAnimation::SetAnimation(const std::string& name, bool loop) {
		auto entry = skeletonAnimation ? skeletonAnimation->GetState()->Current(0) : nullptr;
		// Only names are compared: asking for the playing animation with another loop flag changes
		// nothing.
		if (!entry || entry->Name() != name) {
			ResetAnimation(name, loop);
		}
	}

	void SetupAnimation::ResetAnimation(const std::string& name, bool loop) {
		// An empty name is ignored, and what plays goes on.
		if (skeletonAnimation && !name.empty()) {
			skeletonAnimation->GetState()->SetAnimation(0, name, loop);
		}
	}

	void SetupAnimation::SetTimeScale(float value) {
		if (skeletonAnimation) {
			skeletonAnimation->SetTimeScale(value);
		}
	}

	float SetupAnimation::GetTimeScale() {
		return skeletonAnimation ? skeletonAnimation->GetTimeScale() : -1;
	}
}
