#include "game/shop/screens/BundleItemController.h"

#include "engine/ui/LayoutGroup.h"
#include "game/economy/UIUtils.Packs.h"
#include "game/economy/screens/RewardItem.h"
#include "game/shop/screens/StoreController.h"
#include "game/ui/texts/I18nExtension.h"

REGISTER(BundleItemController)

void BundleItemController::UpdateUI() {
	const IAPItemCfg& pack = bundleItemCfg.dataCfg.front();
	if (pack.IsPromoteAvailable() && UIUtils::HasContent(pack.promoteRewards.config)) {
		currentRewards = pack.promoteRewards;
	}
	I18nExtension::SetTextI18n(txtName, bundleItemCfg.name);
	imgIcon->SetSprite(StoreController::GetStoreSprite(bundleItemCfg.imgIcon));
	constexpr int roomInARow = 3;
	gridReward->SetRows(ShowRewards() > roomInARow ? 2 : 1);
	ShowHearts(currentRewards.config);
	ShowMarks(bundleItemCfg.packageType, bundleItemCfg.discount, pack.rewards_new);
}
