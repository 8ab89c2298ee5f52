#include "game/ui/popups/SetupAnimationCanvas.h"

#include "engine/core/Node.h"
#include "engine/motion/SkeletonView.h"
#include "game/ui/sound/AudioManager.h"

namespace Nim::Tools {
	REGISTER(SetupAnimationCanvas)

	void SetupAnimationCanvas::OnStart() {
		InitEvent();
	}

	SkeletonView* SetupAnimationCanvas::GetSkeleton() const {
		return node->Get<SkeletonView>();
	}

	void SetupAnimationCanvas::InitEvent() {
		if (SkeletonView* skeleton = GetSkeleton()) {
			auto& onEvent = skeleton->GetState()->onEvent;
			onEvent.Remove(this, &SetupAnimationCanvas::Event); // a second call must not double the events
			onEvent.Add(this, &SetupAnimationCanvas::Event);
		}
	}

	void SetupAnimationCanvas::Event(TrackEntry&, const SkeletonEvent& event) {
		if (event.name == "sound") {
			AudioManager::PlaySound(event.text);
		}
	}

	void SetupAnimationCanvas::SetTimeScale(float value) {
		if (SkeletonView* skeleton = GetSkeleton()) {
			skeleton->SetTimeScale(value);
		}
	}

	void SetupAnimationCanvas::SetSkin(const std::string& name) {
		SkeletonView* skeleton = GetSkeleton();
		if (skeleton && skeleton->GetFirstSkin() != name) {
			skeleton->GetSkeleton()->SetSkin(name);
			skeleton->GetSkeleton()->SetSlotsToSetupPose();
			skeleton->SetFirstSkin(name);
			skeleton->ApplyPose();
		}
	}

	void SetupAnimationCanvas::SetAnimation(const std::string& name, bool loop) {
		SkeletonView* skeleton = GetSkeleton();
		if (skeleton && !name.empty() && skeleton->GetFirstAnimation() != name) {
			skeleton->SetFirstAnimation(name);
			skeleton->GetState()->SetAnimation(0, name, loop);
		}
	}

	// --- nothing calls these yet ---

	void SetupAnimationCanvas::SetAnimation2(const std::string& name, bool loop) {
		SkeletonView* skeleton = GetSkeleton();
		auto entry = skeleton ? skeleton->GetState()->Current(0) : nullptr;
		if (entry && entry->Name() == name) {
			Log::Error("SetAnimation2 isPlayingAnim " + name);
			return;
		}
		if (skeleton && !name.empty() && skeleton->GetFirstAnimation() != name) {
			Log::Info("==============> anim name: " + name);
		}
		SetAnimation(name, loop);
	}

	void SetupAnimationCanvas::ResetAnimation(const std::string& name, bool loop) {
		SkeletonView* skeleton = GetSkeleton();
		if (skeleton && !name.empty()) {
			skeleton->Rebuild();
			InitEvent();
			skeleton->SetFirstAnimation(name);
			skeleton->GetState()->SetAnimation(0, name, loop);
		}
	}
}
