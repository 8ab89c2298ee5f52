#include "game/economy/screens/TopbarRoom.h"

#include "engine/core/Node.h"
#include "engine/ui/Canvas.h"
#include "game/economy/TopbarMap.h"

REGISTER(TopbarRoom)

// The bar may have come or gone while this was switched off and didn't listen.
void TopbarRoom::OnEnable() {
	TopbarMap::onShown.Add(this, &TopbarRoom::OnTopbarShown);
	fade.Kill();
	node->Get<CanvasGroup>()->SetAlpha(IsNeeded() ? 0 : 1);
}

void TopbarRoom::OnDisable() {
	TopbarMap::onShown.Remove(this, &TopbarRoom::OnTopbarShown);
}

bool TopbarRoom::IsNeeded() const {
	TopbarMap* bar = TopbarMap::Instance();
	return bar && bar->IsShown() && !(isOnMap && bar->IsOnMap()) && !(isLeft && !bar->HasLeftSide());
}

// A level that is held holds the tweens of its objects, too. So this one has no object, and goes on.
void TopbarRoom::OnTopbarShown() {
	auto* group = node->Get<CanvasGroup>();
	fade.Kill();
	fade = Tween::Value(group->GetAlpha(), IsNeeded() ? 0 : 1, 0.2f, [group = Ref<CanvasGroup>(group)](float alpha) {
		if (group) {
			group->SetAlpha(alpha);
		}
	});
}
