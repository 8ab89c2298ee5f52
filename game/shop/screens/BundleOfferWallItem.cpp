#include "game/shop/screens/BundleOfferWallItem.h"

#include "engine/ui/Button.h"
#include "game/ads/IronSourceOfferWallManager.h"
#include "game/shop/screens/StoreController.h"

REGISTER(BundleOfferWallItem)

void BundleOfferWallItem::OnStart() {
	btnAction->onClick.Add(&IronSourceOfferWallManager::Open);
	btnInfor->onClick.Add(Action<>(this, [this] { storeController->ShowOfferWallInfor(); }));
}
