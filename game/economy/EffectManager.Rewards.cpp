#include "game/economy/EffectManager.Rewards.h"

#include "engine/core/Node.h"
#include "engine/ui/Image.h"
#include "game/economy/TopbarMap.h"

Node* EffectManager::GetFlyEnd(REWARD_TYPE type) {
	TopbarMap* topbar = TopbarMap::Instance();
	if (!topbar) {
		return nullptr;
	}
	return (type == REWARD_TYPE::COIN ? topbar->iconCoin : type == REWARD_TYPE::GEM ? topbar->iconGem : topbar->imgAllBoosts)->node;
}

Vector3 EffectManager::GetFlyEndPos(REWARD_TYPE type) {
	const Node* end = GetFlyEnd(type);
	return end ? end->GetPosition() : Vector3();
}

void EffectManager::ScaleFlyEnd(REWARD_TYPE type) {
	TopbarMap* topbar = TopbarMap::Instance();
	if (!topbar || type == REWARD_TYPE::NONE) {
		return;
	}
	if (type == REWARD_TYPE::COIN) {
		topbar->ScaleIconCoin();
	} else if (type == REWARD_TYPE::GEM) {
		topbar->ScaleIconGem();
	} else {
		topbar->ScaleAllBooster();
	}
}
