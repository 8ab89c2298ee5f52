#include "game/shop/screens/StoreGiftController.h"

#include "engine/motion/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/data/GameConfigManager.h"
#include "game/data/GameUtils.Restaurants.h"
#include "game/data/TableStoreCommon.h"
#include "game/economy/UIUtils.Packs.h"
#include "game/economy/UIUtils.Rewards.h"
#include "game/foundation/MonoExtensions.h"
#include "game/shop/StoreGiftManager.h"

REGISTER(StoreGiftController)

void StoreGiftController::OnStart() {
	btnClaim->onClick.Add(this, &StoreGiftController::OnClickBtnClaim);
}

void StoreGiftController::OnEnable() {
	MonoExtensions::InvokeRepeatingSafe(this, &StoreGiftController::UpdateStoreGift, 0, 1);
}

void StoreGiftController::UpdateStoreGift() {
	bool hasReward = StoreGiftManager::HasReward();
	btnClaim->SetInteractable(hasReward);
	animationLight->SetActive(hasReward);
	imgBox->SetSprite(hasReward ? spriteBox : spriteBoxDis);
	imgFree->SetSprite(hasReward ? spriteFree : spriteFreeDis);
	const char* state = hasReward ? "shake" : "rest";
	if (animationBox->GetState() != state) {
		animationBox->SetTrigger(state);
	}
}

void StoreGiftController::OnClickBtnClaim() {
	auto settings = GameConfigManager::Get<TableStoreCommon>();
	GameRewards reward = settings ? GameUtils::RandomByWeight(settings->dailyGiftRewards) : GameRewards();
	if (!StoreGiftManager::HasReward() || !UIUtils::HasContent(reward.config)) {
		return;
	}
	StoreGiftManager::SaveTimeRewards();
	Vector3 start = btnClaim->node->GetPosition();
	UIUtils::CreateGiftBox({.gameRewards = reward, .analyticDatas = {{"change_type", "DAILY_FREE_GIFT"}, {"location", "MAP"}}}, GiftBoxType::Type1,
		Nim::Tools::RouteSetup::From(start, 0.5f));
	UpdateStoreGift();
}
