/*
 * Takes the steps of a level, from first load through setup, start, break and completion to
 * quitting, along with the buttons pressed at its end. No step records that it happened, so none
 * can depend on one before it. Callbacks passed in are dropped unrun.
 */
#include "engine/core/Node.h"
#include "game/foundation/Countdown.h"
#include "game/kitchen/HierachyItem.h"
#include "game/level/GameplayManager.h"
#include "game/level/hud/UIManager.h"

// Not there yet.
namespace Gameplay {
	void GameplayManager::OnFirstLoadedRestaurant() {}
	// The row pointer is not read, so null is accepted here.
	void GameplayManager::OnSetupLevel(bool, bool, bool, const GameplayDataRow*) {}
	void GameplayManager::OnStartGameplay(bool) {}
	void GameplayManager::SetupAndStartCountdownTimer(int) {}
	void GameplayManager::PauseAllMotions(bool, bool) {}
	void GameplayManager::OnShowMenu(bool) {}
	void GameplayManager::OnPressedEscape(const std::string&) {}
	void GameplayManager::OnShowSyncPopup() {}
	void GameplayManager::OnSync(bool, bool) {}
	void GameplayManager::OnCustomerGoesOn(int) {}
	void GameplayManager::UpdateCustomerText() {}
	// Separate from the overload without parameters: neither forwards to the other.
	void GameplayManager::UpdateCustomerText(int, int, bool) {}
	void GameplayManager::OnOutOfOrdersAndCustomers() {}
	void GameplayManager::OnBreak(bool, bool, bool) {}
	// Whatever is to follow completion must not rely on this Action, since it is not invoked.
	void GameplayManager::OnLevelCompleted(bool, Action<>) {}
	void GameplayManager::OnQuitGameplay(bool, bool, bool) {}
	void GameplayManager::Dispose() {}
	void GameplayManager::OnLevelCompletedButtonPressed_Great() {}
	void GameplayManager::OnLevelCompletedButtonPressed_Retry(const GameplayDataRow*) {}
	void GameplayManager::OnLevelCompletedButtonPressed_Cancel() {}
	void GameplayManager::OnNextEndlessLevel(bool) {}
	void GameplayManager::SetPlayedUnlockEffectNoTutorial(const std::string&) {}
	// Returns false for any key, even straight after SetPlayedUnlockEffectNoTutorial was called
	// with it, because the setter stores nothing.
	bool GameplayManager::GetPlayedUnlockEffectNoTutorial(const std::string&) const { return {}; }
	HierachyItem* GameplayManager::GetItemThatPlayUnlockEffectNoTutorial() const { return {}; }
	void GameplayManager::ActiveAnimation(Node*, bool, Action<>, Vector3, float) {}
}
