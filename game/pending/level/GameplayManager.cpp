/*
 * Registers GameplayManager, builds and destroys it, and answers questions about the current mode
 * and state with false.
 */
#include "engine/core/Node.h"
#include "game/foundation/Countdown.h"
#include "game/kitchen/HierachyItem.h"
#include "game/level/GameplayManager.h"
#include "game/level/hud/UIManager.h"

// Not there yet.
namespace Gameplay {
	REGISTER(GameplayManager)

	GameplayManager::GameplayManager() = default;
	GameplayManager::~GameplayManager() = default;
	// False for each mode, so a chain of mode tests falls through to its last else.
	bool GameplayManager::IsMode(MODE_GAMEPLAY) const { return {}; }
	// A constant of its own, not derived from IsMode.
	bool GameplayManager::IsMode_Coin_or_Like_or_ServedFood() const { return {}; }
	bool GameplayManager::CurrentIsWin() const { return {}; }
	void GameplayManager::SetStage(int) {}
	bool GameplayManager::IsShowingGameplayPopup() const { return {}; }
	// Null, so check it before chaining a call onto UI().
	UIManager* GameplayManager::UI() const { return {}; }
	void GameplayManager::ResetStatusVariables(bool) {}
	bool GameplayManager::CalculateIsComboMode() const { return {}; }
	bool GameplayManager::CalculateIsTipMode() const { return {}; }
	bool GameplayManager::IsUsingBoost_HappyHour() const { return {}; }
}
