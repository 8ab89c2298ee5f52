/*
 * Keeps the game going with no visible top bar. Display updates do nothing, layer orders are 0,
 * and move animations complete at once through their callback. The one continuing job is the heart
 * refill that UITopbarManager starts in OnStart.
 */
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/economy/HeartController.h"
#include "game/economy/TopbarMap.h"
#include "game/economy/UITopbarManager.h"
#include "game/foundation/MonoExtensions.h"

REGISTER(TopbarMap)
REGISTER(UITopbarManager)

Vector3 TopbarMap::GetPosCoin() const {
	// The same default vector as GetPosGem returns, so effects aimed at coins and at gems head for
	// one point.
	return {};
}

Vector3 TopbarMap::GetPosGem() const {
	return {};
}

void TopbarMap::OnSetDataUI() {}
void TopbarMap::UpdateCoinGemTopbar() {}
void TopbarMap::UpdateNumHeart() {}

int TopbarMap::GetCurrentRestId() const {
	return restId;
}

void TopbarMap::ZoomGemTopbar() {}
void TopbarMap::ZoomCoinTopbar() {}
void TopbarMap::ScaleAllBooster() {}
void TopbarMap::ScaleIconGem() {}
void TopbarMap::ScaleIconCoin() {}

void TopbarMap::PlayAnimMove(Action<> onCompleted) {
	// Runs before the return, so a caller must set up its own state before it asks for the move.
	onCompleted();
}

void TopbarMap::BlockClick() {}
void TopbarMap::UnBlockClick() {}

int TopbarMap::GetOrderInLayer() const {
	return 0;
}

void TopbarMap::OnSetLayerTopbar(int) {}

bool TopbarMap::CanShowAddHeartButton() {
	// Both conditions must hold: hearts are below the maximum and no infinite time is running. A
	// player with infinite time gets false even at 0 hearts.
	return !HeartController::CheckMaxHeart() && !HeartController::CheckHasTimeInfinity();
}

// Without a bar hearts come back all the same.
void UITopbarManager::OnStart() {
	// The lambda captures nothing, so a run of it touches no member of this manager.
	MonoExtensions::InvokeRepeatingSafe(this, [] { HeartController::Refill(); }, 0, 1);
}

void UITopbarManager::ShowTopbarMap(float) {}
void UITopbarManager::HideTopbarMap() {}

void UITopbarManager::ShowTopBarMapRunAnimMove(Action<> onCompleted) {
	onCompleted();
}

void UITopbarManager::ShowTopBarCustom(const TopBarState&) {}
void UITopbarManager::ShowTopBarCustom(bool, bool, bool, bool, bool, bool, bool, int, bool) {}
void UITopbarManager::ShowTopBarGem() {}
void UITopbarManager::ShowTopBarShop(bool, bool) {}
void UITopbarManager::ShowTopBarUpgrade(bool, int, bool) {}
void UITopbarManager::ShowTopBarFull(bool, int, bool) {}
void UITopbarManager::UpdateTopBarState() {}
void UITopbarManager::ShowLastTopBar() {}
void UITopbarManager::ResetDefault() {}
void UITopbarManager::SetLayerTopbarMap(int) {}

int UITopbarManager::GetTopBarOrder() {
	return 0;
}
