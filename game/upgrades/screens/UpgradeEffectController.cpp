#include "game/upgrades/screens/UpgradeEffectController.h"

#include "engine/ui/Particles.h"
#include "game/ui/popups/PopupManager.h"

REGISTER(UpgradeEffectController)

void UpgradeEffectController::Init(int orderInLayer) {
	for (const Ref<Particles>& sparkles : particleSystemRenderers) {
		sparkles->SetSortingLayer(PopupManager::UI_LAYER);
		sparkles->SetSortingOrder(++orderInLayer);
	}
}
