#include "game/shop/screens/BundleNormalItem.h"

#include "engine/ui/Button.h"
#include "game/data/GameUtils.Restaurants.h"
#include "game/economy/screens/RewardItem.h"
#include "game/shop/screens/StoreController.h"
#include "game/ui/sound/AudioManager.h"

REGISTER(BundleNormalItem)

void BundleNormalItem::OnStart() {
	btnBuy->onClick.Add(this, &BundleNormalItem::OnClickBtnBuy);
}

void BundleNormalItem::UpdateUI() {
	txtName->SetText(bundleItemCfg.name);
	ShowRewards();
}

int BundleNormalItem::ShowRewards() {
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
	return shown;
}

void BundleNormalItem::OnClickBtnBuy() {
	AudioManager::PlaySoundBtn();
	storeController->BuyProduct(btnBuy->node, currentRewards, {{"change_type", "BUY_BUNDLE_PACKS"}, {"location", "SHOP"}});
}
