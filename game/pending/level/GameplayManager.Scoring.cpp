/*
 * Takes the events that bear on score, such as served items, coins, combos, burnt and trashed
 * food. Coins and combos are not accumulated, so the tallies read 0 whatever was reported before.
 * For example, OnAddCoin(5) followed by CountServeDishes() still gives 0.
 */
#include "engine/core/Node.h"
#include "game/foundation/Countdown.h"
#include "game/kitchen/HierachyItem.h"
#include "game/level/GameplayManager.h"
#include "game/level/hud/UIManager.h"

// Not there yet.
namespace Gameplay {
	void GameplayManager::OnCompletedServeItem(const std::string&, const std::string&, Vector3, CUSTOMER_STATE, bool, Vector3, OrderFoodPanel*, bool) {}
	void GameplayManager::OnAddCoin(int) {}
	void GameplayManager::UpdateProcessBarText() {}
	void GameplayManager::HandleCombo(Vector3) {}
	// Returns void, so the combo cannot be read through this call.
	void GameplayManager::GetCurrentCombo() {}
	void GameplayManager::StopCombo5Delay() {}
	void GameplayManager::CheckAndForceCompleteCombo() {}
	void GameplayManager::ConvertComboToBoostFromPause() {}
	// Gives 0.0 for whichever combo number is passed, so a caller that divides by this time must
	// guard against zero.
	float GameplayManager::GetTimeCombo(int) { return {}; }
	float GameplayManager::GetTimeComboBoost(int) { return {}; }
	int GameplayManager::GetTipReward(CUSTOMER_STATE) const { return {}; }
	void GameplayManager::OnOrderTimeOver(const std::string&) {}
	void GameplayManager::OnBurnt(HierachyItemPart*) {}
	void GameplayManager::OnTrashed(HierachyItemPart*) {}
	bool GameplayManager::CheckAndGetCoinsFromAllBubblesWithEffectFlyUp() { return {}; }
	void GameplayManager::AddCoinLevelCompleted() {}
	void GameplayManager::ReCheckCoinEarnByWinStreak() {}
	int GameplayManager::GetCurrentScoreEvent(EventQM::EventCountType) const { return {}; }
	int GameplayManager::CountServeDishes() const { return {}; }
	int GameplayManager::CountServeDrink() const { return {}; }
}
