#include "game/map/screens/WorldMapPrefabItem.h"

#include "engine/core/Node.h"
#include "engine/motion/SkeletonView.h"
#include "game/ui/sound/AudioManager.h"

REGISTER(WorldMapPrefabItem)

bool WorldMapPrefabItem::InitAndLoadSpineFx(Action<> onAnimFinish) {
	if (!unlockFxRoot || !spineFx) {
		return false;
	}
	unlockFxRoot->SetActive(true);
	spineFx->SetActive(true);
	skeletonGraphic.clear();
	for (SkeletonView* view : spineFx->GetAllBelow<SkeletonView>()) {
		skeletonGraphic.emplace_back(view);
	}
	if (skeletonGraphic.empty()) {
		return false;
	}
	for (SkeletonView* view : skeletonGraphic) {
		view->SetFirstAnimation("balls2");
		view->Rebuild();
	}
	auto playing = skeletonGraphic[0]->GetState()->Current(0);
	if (!playing) {
		HideAnim();
		return false;
	}
	AudioManager::PlaySound("Sound_New_Restaurant");
	playing->onComplete.Add(Action<TrackEntry&>(this, [this, onAnimFinish](TrackEntry&) {
		onAnimFinish();
		HideAnim();
	}));
	return true;
}

void WorldMapPrefabItem::HideAnim() {
	if (unlockFxRoot) {
		unlockFxRoot->SetActive(false);
	}
}
