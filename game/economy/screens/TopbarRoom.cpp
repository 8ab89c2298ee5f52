#include "game/economy/screens/TopbarRoom.h"

#include "engine/core/Node.h"
#include "engine/ui/Canvas.h"
#include "game/economy/TopbarMap.h"

REGISTER(TopbarRoom)

void TopbarRoom::OnEnable() {
	TopbarMap::onShown.Add(this, &TopbarRoom::OnTopbarShown);
}

void TopbarRoom::OnDisable() {
	TopbarMap::onShown.Remove(this, &TopbarRoom::OnTopbarShown);
}

// The level may be held meanwhile, and whatever belongs to it: so the fade belongs to nobody.
void TopbarRoom::OnTopbarShown(bool isShown) {
	auto* group = node->Get<CanvasGroup>();
	fade.Kill();
	fade = Tween::Value(group->GetAlpha(), isShown ? 0 : 1, 0.2f, [group = Ref<CanvasGroup>(group)](float alpha) {
		if (group) {
			group->SetAlpha(alpha);
		}
	}).SetRealTime();
}
