// The map's buttons to the daily quests, the happiness list, the prize wheel and the achievements.

#include "engine/core/Node.h"
#include "engine/ui/Button.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/DataCurrency.h"
#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/TableGlobal.h"
#include "game/level/GameplayManager.h"
#include "game/map/screens/WorldMapUIController.h"
#include "game/quests/AchievementManager.h"
#include "game/quests/DailyQuestManager.h"
#include "game/quests/HappinessManager.h"
#include "game/quests/screens/DailyQuestButton.h"
#include "game/quests/screens/HappinessButton.h"
#include "game/quests/screens/SpinButtonController.h"
#include "game/quests/screens/SpiningManager.h"
#include "game/tutorials/TutorialActions.h"
#include "game/tutorials/TutorialMapManager.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"

static const TutorialActions worldMapUIGiftsActions({
	{"open_happiness", TutorialTap::FOCUS, [] {
		if (WorldMapUIController* buttons = WorldMapUIController::Instance()) {
			buttons->OnClickButtonHappiness();
		}
	}},
	{"open_achi", TutorialTap::FOCUS, [] {
		if (WorldMapUIController* buttons = WorldMapUIController::Instance()) {
			buttons->OnClickButtonAchievement();
		}
	}},
});

// --- daily quests ---

void WorldMapUIController::UpdateDailyQuestButton() {
	bool isUnlocked = DailyQuestManager::IsUnLock();
	dailyQuestButton->node->SetActive(isUnlocked);
	if (isUnlocked) {
		dailyQuestButton->node->Get<DailyQuestButton>()->UpdateRedDot();
	}
}

// --- happiness ---

void WorldMapUIController::OnClickButtonHappiness() {
	PopupManager::OpenPopupWindows(UIConstants::UIHappiness);
}

void WorldMapUIController::UpdateHappinessButton() {
	bool isUnlocked = HappinessManager::Instance()->IsUnlockHappiness();
	btnHappiness->node->SetActive(isUnlocked);
	if (isUnlocked) {
		btnHappiness->node->Get<HappinessButton>()->UpdateTimer();
	}
}

// --- the wheel ---

void WorldMapUIController::OnClickBtnSpin() {
	PopupManager::OpenPopupWindows(UIConstants::UISpinWheel);
}

void WorldMapUIController::CheckShowBtnSpin() {
	btnSpin->node->SetActive(SpiningManager::IsUnlockSpin() && !SpiningManager::IsMaxTimeSpin(Gameplay::GameplayManager::CurrentRestaurant));
	if (SpinButtonController* badge = SpinButtonController::Instance()) {
		badge->CheckShowSpinNoti();
	}
}

// --- achievements ---

void WorldMapUIController::OnClickButtonAchievement(Action<> onHide) {
	AchievementManager::SortListAchievement();
	PopupManager::OpenPopupWindows(UIConstants::UIAchievement, {.onHideCallBack = std::move(onHide)});
}

// From the second restaurant on, or once there is something to claim. CheckHasTutorialUnlockAchi also chooses the lesson, which the map's
// chain then begins, unless one for the level is due.
void WorldMapUIController::CheckShowBtnAchievement() {
	constexpr int SECOND_RESTAURANT = 4;
	bool isOn = GameConfigManager::GetGlobal().disable_achievement != 1;
	bool isKnown = GameUtils::IsRestaurantUnLocked(SECOND_RESTAURANT) || DataManager::GetDataModel()->tutorial->GetInt("unlock_achi") == 1
		|| (AchievementManager::IsShowAlertPopup() && TutorialMapManager::CheckHasTutorialUnlockAchi())
		|| DataManager::GetDataCurrency()->GetTotalMoneySpent() > 0;
	btnAchievement->node->SetActive(isOn && isKnown);
	AchievementManager::AchievementHasClaim() ? ShowNoteIconAchi() : HideNoteIconAchi();
}

void WorldMapUIController::ShowNoteIconAchi() {
	btnAchievement->node->Find("badge")->SetActive(true);
}

void WorldMapUIController::HideNoteIconAchi() {
	btnAchievement->node->Find("badge")->SetActive(false);
}

// --- nothing calls these yet ---

void WorldMapUIController::ShowPopupUnlockHappiness() {
	APIItemMapSupport::ShowPopupUnlock(GameConfigManager::GetGlobal().dailyHappinessCfg, "UIPopup/title_unlock_Happiness");
}
