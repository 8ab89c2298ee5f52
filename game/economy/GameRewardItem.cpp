#include "game/data/GameRewardItem.h"

#include "engine/values/Strings.h"
#include "game/data/Booster.h"
#include "game/data/GameUtils.Texts.h"
#include "game/economy/UIUtils.Rewards.h"

bool GameRewardItem::IsUnlimitBoost() const {
	const Booster* booster = Booster::Find(type);
	return booster && type == booster->freeTime;
}

bool GameRewardItem::IsTime() const {
	return type == REWARD_TYPE::HEART || type == REWARD_TYPE::WORLD_TOUR_UNLIMIT_HEART || IsUnlimitBoost();
}

std::string GameRewardItem::GetQuantityText() const {
	if (!IsTime()) {
		return UIUtils::GetPrefixTextItem(type) + std::to_string(quantity);
	}
	// Units that are 0 leave their blanks, which would shift the text.
	return quantity == 0 ? "0s" : Strings::Trim(GameUtils::GetTimeString(quantity));
}
