#include "game/quests/screens/SpinRewardItem.h"

#include "engine/core/Node.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/economy/screens/EffectFlyReward.h"

REGISTER(SpinRewardItem)

void SpinRewardItem::SetData(const GameRewardItem& newItem) {
	SetJackPot(false);
	Base::SetData(newItem);
}

void SpinRewardItem::SetDataJackPot() {
	SetJackPot(true);
}

void SpinRewardItem::SetJackPot(bool isJackPot) {
	txtRewards->node->SetActive(!isJackPot);
	imgIcon->node->SetActive(!isJackPot);
	jackPot->SetActive(isJackPot);
}
