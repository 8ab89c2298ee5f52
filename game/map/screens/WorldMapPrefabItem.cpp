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
	PlayFlyAnimEditor();
	auto playing = skeletonGraphic.empty() ? nullptr : skeletonGraphic[0]->GetState()->Current(0);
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

void WorldMapPrefabItem::PlayFlyAnimEditor() {
	skeletonGraphic.clear();
	for (SkeletonView* view : spineFx->GetAllBelow<SkeletonView>()) {
		view->SetFirstAnimation("balls2");
		view->Rebuild();
		skeletonGraphic.emplace_back(view);
	}
}

void WorldMapPrefabItem::HideAnim() {
	if (unlockFxRoot) {
		unlockFxRoot->SetActive(false);
	}
}
