#include "game/shop/screens/UIStarterPackV2Collect.h"

#include "game/foundation/MonoExtensions.h"
#include "game/shop/screens/StarterPackV2FlyItem.h"

REGISTER(UIStarterPackV2Collect)

void UIStarterPackV2Collect::OnShow() {
	Base::OnShow();
	for (size_t i = 0; i < listCard.size(); i++) {
		listCard[i]->Fly(timeDelayFly + 0.2f * float(i));
	}
	MonoExtensions::InvokeSafe(this, [this] { OnHide(); }, 4);
}
