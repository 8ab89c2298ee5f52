#include "game/shop/screens/BundleItemController.h"

#include "engine/ui/Button.h"
#include "engine/ui/LayoutGroup.h"
#include "game/data/GameUtils.Restaurants.h"
#include "game/economy/screens/RewardItem.h"
#include "game/shop/UIUtils.Packs.h"
#include "game/shop/screens/StoreController.h"
#include "game/ui/sound/AudioManager.h"
#include "game/ui/texts/I18nExtension.h"

REGISTER(BundleItemController)

void BundleItemController::OnStart() {
	btnBuy->onClick.Add(this, &BundleItemController::OnClickBtnBuy);
}

void BundleItemController::UpdateUI() {
	const IAPItemCfg& pack = bundleItemCfg.dataCfg.front();
	if (pack.IsPromoteAvailable() && UIUtils::HasContent(pack.promoteRewards.config)) {
		currentRewards = pack.promoteRewards;
	}
	I18nExtension::SetTextI18n(txtName, bundleItemCfg.name);
	imgIcon->SetSprite(StoreController::GetStoreSprite(bundleItemCfg.imgIcon));
	UpdateRewardIcon();
	ShowHearts(currentRewards.config);
	ShowMarks(bundleItemCfg.packageType, bundleItemCfg.discount, pack.rewards_new);
}

void BundleItemController::UpdateRewardIcon() {
	constexpr int roomInARow = 3;
	int shown = 0;
	for (const Ref<RewardItem>& slot : rewardItems) {
		const GameRewardItem* line = GameUtils::FindGameRewardItem(currentRewards.config, slot->rewardType);
		slot->node->SetActive(line);
		if (line) {
			slot->SetImage(StoreController::GetSprite(GameUtils::GetSmallItemName(*line)));
			slot->SetTextNumber(*line);
			shown += line->type != REWARD_TYPE::GEM;
		}
	}
	gridReward->SetRows(shown > roomInARow ? 2 : 1);
}

void BundleItemController::OnClickBtnBuy() {
	AudioManager::PlaySoundBtn();
	storeController->BuyProduct(btnBuy->node, currentRewards, {{"change_type", "BUY_BUNDLE_PACKS"}, {"location", "SHOP"}});
}
