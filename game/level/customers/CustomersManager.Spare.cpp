#include "game/level/customers/CustomersManager.h"

namespace Gameplay {
	void CustomersManager::ReRunBarActiveCus() {
		for (OrderFoodPanel* panel : GetCurrentActiveBubbles()) {
			if (!panel->IsCompleted()) {
				panel->RunBar(-1);
			}
		}
	}

	void CustomersManager::InactiveBubbleThatOutOfTime() {
		for (OrderFoodPanel* panel : GetCurrentActiveBubbles()) {
			if (panel->GetBarFillAmount() == 0) {
				panel->SetActiveBubble(false);
			}
		}
	}
}
