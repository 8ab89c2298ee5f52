#include "game/economy/UIUtils.Rewards.h"
#include "game/map/screens/MapController.h"
#include "game/seasons/SpecialEventManager.h"
#include "game/seasons/screens/SpecialEventController.h"

using EventSP::SpecialEventManager;

// False when no gift of an earlier event is left.
static bool GiveEarlierGift(const Action<>& next) {
	const GameRewards gift = SpecialEventManager::TakeEarlierGift();
	return gift.HasReward() && UIUtils::CreateGiftBox({.gameRewards = gift, .onClaimCb = next,
		.analyticDatas = {{"change_type", "CLAIM_SPECIAL_EVENT"}, {"location", "MAP"}}});
}

// After a level of the card event, the map opens the event's table, which shows what the level has brought.
Action<> MapController::CanAutoPopupSpecialEvent(Action<> next) {
	return {this, [next] {
		EventSP::SpecialEventController* button = EventSP::SpecialEventController::Instance();
		const bool wasPlayed = SpecialEventManager::IsPlaySpecialEvent();
		SpecialEventManager::ResetCacheSpecialEvent();
		if (wasPlayed && button) {
			button->OnClickBtnEvent(next);
		} else if (!GiveEarlierGift(next)) {
			next();
		}
	}};
}
