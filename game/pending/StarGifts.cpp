#include "game/quests/StarGiftBoxManager.h"
#include "game/quests/screens/StarGiftBoxController.h"
#include "game/quests/screens/UIStarGiftBoxClaim.h"

REGISTER(StarGiftBoxController)
REGISTER(UIStarGiftBoxClaim)

void StarGiftBoxManager::AddStar(int) {}
void UIStarGiftBoxClaim::SetStartPos(Vector3) {}

void StarGiftBoxController::UpdateProcessWithAnim(Action<> onFinish) {
	onFinish();
}

bool StarGiftBoxController::CanShowRewardGift(Action<>) {
	return false;
}
