#include "game/tools/probes/TestAddCoinEffect.h"

#include "engine/core/Node.h"
#include "game/economy/EffectManager.Rewards.h"
#include "game/economy/screens/RewardEffectController.h"

REGISTER(TestAddCoinEffect)

void TestAddCoinEffect::OnClickTestEffect() {
	if (!target) {
		target = EffectManager::GetFlyEnd(REWARD_TYPE::COIN);
	}
	constexpr int QUANTITY = 10;
	GameRewardItem reward{.type = rewardType, .quantity = QUANTITY, .resId = RestID};
	RewardEffectController::Create(reward, {}, node->GetPosition(), target->GetPosition(), deltaP, scaleFrom, scaleTo);
}
