#include "engine/core/Node.h"
#include "game/economy/screens/ChestReward.h"
#include "game/economy/screens/GameRewardController.h"
#include "game/economy/screens/GiftBoxReward.h"
#include "game/economy/screens/RewardItem.h"
#include "game/ui/effects/ChestAnimation.h"

void GameRewardController::SetOnShowClaimButton(Action<> action) {
	onShowClaimButton = std::move(action);
}

void GameRewardController::ShowItemReward(Action<> onShowReward, Action<> onComplete) {
	giftBox->node->SetActive(false);
	chestReward->node->SetActive(false);
	speedModifier = -1; // as fast as the last time
	giftBoxType = GiftBoxType::Type1;
	chestType = ChestType::Normal;
	OpenBox(onShowReward, onComplete);
}

void GameRewardController::ScaleRuong() {
	constexpr float SECONDS = 0.7f;
	if (breathing.IsRunning()) {
		return;
	}
	Node* chest = iconLuckyBox->node;
	Vector3 size = chest->GetLocalScale();
	chest->SetActive(true);
	chest->SetLocalScale({size.x * 1.02f, size.y * 0.97f, size.z});
	breathing = Tween::Scale(chest, {size.x * 0.97f, size.y * 1.02f, size.z}, SECONDS).SetLoops(-1, TweenLoop::Yoyo).SetRealTime();
}

RewardItem* GameRewardController::CreateRewardItemUnlimit(const GameRewardItem& line) {
	RewardItem* cell = AddCell(gameRewardBoostUnlimitItem);
	cell->SetDataItem(line);
	return cell;
}
