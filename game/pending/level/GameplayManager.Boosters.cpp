/*
 * Takes the boost, popup and button events of GameplayManager and lets them pass without effect.
 * The two queries return false, and no popup callback triggers another.
 */
#include "engine/core/Node.h"
#include "game/foundation/Countdown.h"
#include "game/kitchen/HierachyItem.h"
#include "game/level/GameplayManager.h"
#include "game/level/hud/UIManager.h"

// Not there yet.
namespace Gameplay {
	void GameplayManager::SetBoostFromMap(BOOST_TYPE) {}
	void GameplayManager::OnActiveBoosts(BOOST_TYPE, bool, bool) {}
	void GameplayManager::OnActivePopup(GAMEPLAY_POPUP_TYPE, bool, MODE_GAMEPLAY, BOOST_TYPE, bool, bool) {}
	void GameplayManager::OnInactivePopup(UIPopWindows*) {}
	// Neither the two reference values nor the Action reference is written. A caller must
	// initialise them beforehand, because after the false result they still hold whatever was
	// there.
	bool GameplayManager::OnWarningPopupButtonPressed_Deal(int&, bool&, Action<>&, bool) { return {}; }
	void GameplayManager::OnUseNormal(BOOST_TYPE) {}
	void GameplayManager::OnUseByTutorial() {}
	void GameplayManager::OnWarningPopupButtonPressed_Close(bool) {}
	void GameplayManager::OnPausePopupButtonPressed_Back() {}
	void GameplayManager::OnPausePopupButtonPressed_Resume(bool, bool, bool, bool, bool, bool) {}
	void GameplayManager::OnLostHeartPopupButtonPressed_OK() {}
	bool GameplayManager::IsAllowedAdsButton() const { return {}; }
	void GameplayManager::OnCreate() {}
}
