#include "game/level/GameplayManager.h"

#include "game/data/TableGlobal.h"
#include "game/level/APIManager.h"
#include "game/level/GameplayPopupBaseController.h"
#include "game/level/HOLD_REASON.h"
#include "game/level/hud/UIManager.h"
#include "game/tutorials/TutorialManager.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"

namespace Gameplay {
	static bool IsPausePopup(GameplayPopupBaseController* popup) {
		return popup == PopupManager::GetActiveUIPopup(UIConstants::UIPauseGame);
	}

	static int CountTakenOffers(const GameplayManager& level, MODE_GAMEPLAY mode) {
		switch (mode) {
			case MODE_GAMEPLAY::RUSH_HOUR: return level.WarningPopupShowTimesIndex_NMC;
			case MODE_GAMEPLAY::TIME: return level.WarningPopupShowTimesIndex_NMT;
			default: return level.WarningPopupShowTimesIndex_NSC;
		}
	}

	static void OpenPause() {
		APIManager::Instance()->IsActiveBackgroudMusic(false, false);
		APIManager::Instance()->ShowAds_Interstitial("Pause");
		PopupManager::OpenPopupWindows(UIConstants::UIPauseGame);
	}

	void GameplayManager::OnActivePopup(GAMEPLAY_POPUP_TYPE type, bool pauseAllMotions, MODE_GAMEPLAY mode, BOOST_TYPE boost, bool openByFinishTut, bool hideFocus) {
		if (GameplayPopupBaseController* showing = GameplayPopupBaseController::Instance.Get()) {
			if (IsPausePopup(showing)) {
				showing->OnCloseImmediately({this, [=, this] { OnActivePopup(type, pauseAllMotions, mode, boost); }});
			} else if (type != GAMEPLAY_POPUP_TYPE::PAUSE && type != CurrentPopupType2) {
				waitingPopup = WaitingPopup{type, pauseAllMotions, mode, boost};
			}
			return;
		}
		if (type == GAMEPLAY_POPUP_TYPE::WARNING) {
			CheckAndForceCompleteCombo();
			CheckAndGetCoinsFromAllBubblesWithEffectFlyUp();
			if (CountTakenOffers(*this, mode) > 0 && CurrentIsWin()) {
				OnLevelCompleted(true);
				return;
			}
		}
		if (pauseAllMotions || IsPausedOrStoppedAllMotions == QuillBarrow::BOOL_EXTRA::TRUE) {
			Hold(HOLD_REASON::POPUP);
		}
		switch (type) {
			case GAMEPLAY_POPUP_TYPE::PAUSE: OpenPause(); break;
			case GAMEPLAY_POPUP_TYPE::WARNING: OpenOffer(mode, openByFinishTut, hideFocus); break;
			case GAMEPLAY_POPUP_TYPE::LOST_HEART:
				PopupManager::OpenPopupWindows(UIConstants::UILoseHeart);
				TutorialManager::OnLostHeart();
				break;
			case GAMEPLAY_POPUP_TYPE::BUY_BOOSTER_IN_PAUSE:
				CurrentBuyBoosterPopupType = boost;
				PopupManager::OpenPopupWindows(UIConstants::UIBuyBooster);
				break;
			case GAMEPLAY_POPUP_TYPE::BUY_BOOSTER_IN_PLAY:
				CurrentBuyBoosterPopupType = boost;
				PopupManager::OpenPopupWindows(UIConstants::UIBuyBoosterGameplay);
				break;
			case GAMEPLAY_POPUP_TYPE::DONT_GIVEUP:
				PopupManager::OpenPopupWindows(UIConstants::UIDontGiveUp);
				break;
			case GAMEPLAY_POPUP_TYPE::GAMEPLAY_POPUP_TYPE_COUNT:
				break;
		}
	}

	void GameplayManager::OnInactivePopup(UIPopWindows*) {
		if (!waitingPopup) {
			return;
		}
		WaitingPopup next = *waitingPopup;
		waitingPopup.reset();
		OnActivePopup(next.type, next.pauseAllMotions, next.mode, next.boost);
	}

	// --- the other popups' buttons ---

	void GameplayManager::OnPausePopupButtonPressed_Resume(const std::vector<BOOST_TYPE>& boosters) {
		for (BOOST_TYPE type : boosters) {
			if (!IsUsingBoost(type)) {
				OnActiveBoosts(type, true);
			}
		}
		APIManager::Instance()->IsActiveBackgroudMusic(true, true);
		PauseAllMotions(false, false);
	}
}
