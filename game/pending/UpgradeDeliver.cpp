// No parcels arrive yet, and nobody lacks coins for an upgrade.

#include "game/upgrades/screens/UpgradeConvertController.h"
#include "game/upgrades/screens/UpgradeDeliverController.h"

void UpgradeDeliverController::Init(int, std::vector<UpgradeData>, std::shared_ptr<QuillBarrow::AtlasHub>) {}
void UpgradeConvertController::Init(std::shared_ptr<DataRestaurant>, const UpgradeData&, int, Action<>) {}
