#include "engine/motion/SkeletonView.h"
#include "game/ui/popups/SetupAnimationCanvas.h"

namespace Nim::Tools {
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
