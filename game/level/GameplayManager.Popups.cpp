#include "game/level/GameplayManager.h"

#include "game/data/TableGlobal.h"
#include "game/level/APIManager.h"
#include "game/level/GameplayPopupBaseController.h"
#include "game/level/HOLD_REASON.h"
#include "game/level/hud/UIManager.h"
#include "game/tutorials/TutorialManager.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"

#include <utility>

namespace Gameplay {
	static bool IsPausePopup(GameplayPopupBaseController* popup) {
		return popup == PopupManager::GetActiveUIPopup(UIConstants::UIPauseGame);
	}

	static void OpenPause() {
		APIManager::Instance()->PauseMusic();
		APIManager::Instance()->ShowAds_Interstitial("Pause");
		PopupManager::OpenPopupWindows(UIConstants::UIPauseGame);
	}

	void GameplayManager::Open(const PopupRequest& request) {
		GameplayPopupBaseController* showing = GameplayPopupBaseController::Instance.Get();
		// Whoever quits the game is asked about points at once, above what is open. Only the pause gives way to that.
		const bool comesAbove = request.type == GAMEPLAY_POPUP_TYPE::DONT_GIVEUP && !IsPausePopup(showing);
		if (showing && !comesAbove) {
			OpenLater(request);
			return;
		}
		if (request.type == GAMEPLAY_POPUP_TYPE::WARNING) {
			CheckAndForceCompleteCombo();
			CheckAndGetCoinsFromAllBubblesWithEffectFlyUp();
			// Who has gone on before, and reached the goal since then, has won.
			if (GetOffer(request.mode).timesTaken > 0 && CurrentIsWin()) {
				OnLevelCompleted(true);
				return;
			}
		}
		Hold(HOLD_REASON::POPUP);
		switch (request.type) {
			case GAMEPLAY_POPUP_TYPE::PAUSE: OpenPause(); break;
			case GAMEPLAY_POPUP_TYPE::WARNING: OpenOffer(request.mode, request.start); break;
			case GAMEPLAY_POPUP_TYPE::LOST_HEART:
				PopupManager::OpenPopupWindows(UIConstants::UILoseHeart);
				TutorialManager::OnLostHeart();
				break;
			case GAMEPLAY_POPUP_TYPE::BUY_BOOSTER_IN_PAUSE:
				CurrentBuyBoosterPopupType = request.booster;
				PopupManager::OpenPopupWindows(UIConstants::UIBuyBooster);
				break;
			case GAMEPLAY_POPUP_TYPE::BUY_BOOSTER_IN_PLAY:
				CurrentBuyBoosterPopupType = request.booster;
				PopupManager::OpenPopupWindows(UIConstants::UIBuyBoosterGameplay);
				break;
			case GAMEPLAY_POPUP_TYPE::DONT_GIVEUP:
				PopupManager::OpenPopupWindows(UIConstants::UIDontGiveUp);
				break;
			case GAMEPLAY_POPUP_TYPE::GAMEPLAY_POPUP_TYPE_COUNT:
				break;
		}
	}

	// The pause gives way at once. For two mishaps at once the player gets one offer.
	void GameplayManager::OpenLater(PopupRequest request) {
		request.start = OfferStart::Reason; // who sees something else first is told again
		GameplayPopupBaseController* showing = GameplayPopupBaseController::Instance;
		const bool isSecondOffer = request.type == CurrentPopupType2; // which is WARNING from the first offer on
		if (IsPausePopup(showing)) {
			showing->OnCloseImmediately({this, [this, request] { Open(request); }});
		} else if (request.type != GAMEPLAY_POPUP_TYPE::PAUSE && !isSecondOffer) {
			waitingPopup = request;
		}
	}

	void GameplayManager::OnInactivePopup(UIPopWindows*) {
		if (auto next = std::exchange(waitingPopup, std::nullopt)) {
			Open(*next);
		}
	}

	void GameplayManager::OpenPopup(GAMEPLAY_POPUP_TYPE type, BOOST_TYPE booster) {
		Open({.type = type, .booster = booster});
	}

	void GameplayManager::OfferToGoOn(MODE_GAMEPLAY mode) {
		Open({.type = GAMEPLAY_POPUP_TYPE::WARNING, .mode = mode});
	}

	void GameplayManager::OfferAfterLesson(MODE_GAMEPLAY mode) {
		Open({.type = GAMEPLAY_POPUP_TYPE::WARNING, .mode = mode, .start = OfferStart::AfterLesson});
	}

	void GameplayManager::OfferAgain() {
		Open({.type = GAMEPLAY_POPUP_TYPE::WARNING, .mode = CurrentWarningPopupType, .start = OfferStart::Again});
	}

	// --- the other popups' buttons ---

	void GameplayManager::OnPausePopupButtonPressed_Resume(const std::vector<BOOST_TYPE>& boosters) {
		for (BOOST_TYPE type : boosters) {
			if (!IsUsingBoost(type)) {
				StartBoost(type, {.isLate = true});
			}
		}
		APIManager::Instance()->ResumeMusic();
		LetGo();
	}
}
