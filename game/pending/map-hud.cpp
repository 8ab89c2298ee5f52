// The buttons around the map.

#include "engine/ui/Button.h"
#include "game/level/GameplayDataManager.h"
#include "game/map/screens/BtnActivityController.h"
#include "game/map/screens/MapButton.h"
#include "game/map/screens/MenuMap.h"
#include "game/map/screens/WorldMapUIController.h"
#include "game/results/screens/LevelGoalController.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"

REGISTER(MenuMap)
REGISTER(WorldMapUIController)

void WorldMapUIController::OnClickBtnLevel(int idRestaurant, int level, int tier, Action<> onHideCallBack) {
	auto* levels = Gameplay::GameplayDataManager::Instance();
	const auto* row = levels->GetGameplayData(idRestaurant, level, tier);
	const auto* menu = levels->GetMenuDataRow(idRestaurant, level, tier);
	if (!row || !menu) {
		return;
	}
	PopupManager::OpenPopupWindows(UIConstants::UILevelGoal, {.onHideCallBack = onHideCallBack, .onLoaded = [level, tier, row = *row, menu = *menu](UIPopWindows* popup) {
		if (auto* goal = dynamic_cast<LevelGoalController*>(popup)) {
			goal->SetData(row, level, tier, -1, menu);
		}
	}});
}

void WorldMapUIController::HideCanvas() {
	IsHideCanvas = true;
}

void WorldMapUIController::ShowCanvas(Action<> onShowCallback) {
	IsHideCanvas = false;
	onShowCallback();
}

void WorldMapUIController::ShowPreventTouch() {}
void WorldMapUIController::HidePreventTouch() {}
void WorldMapUIController::OnClickBtnNext() {}
void WorldMapUIController::OnClickBtnPrevious() {}
void WorldMapUIController::CheckShowBtnNext(bool) {}
void WorldMapUIController::CheckShowBtnPrevious(bool) {}
void WorldMapUIController::SetViewBtnInGrid(Button*) {}
void WorldMapUIController::SetViewBtnInGridByString(const std::string&) {}
void WorldMapUIController::ScrollToBtnStarterPack() {}
void WorldMapUIController::ScrollToBtnIAPSale() {}
void WorldMapUIController::ScrollToButtonGemPack() {}

// --- the menu ---

void MenuMap::OnClickButtonMenu() {}
void MenuMap::OnClickButtonSetting() {}
void MenuMap::OnClickBtnProfile() {}
void MenuMap::OnClickComingSoon() {}
void MenuMap::OnClickBtnHelp() {}
void MenuMap::InitListEventPopupButtons() {}
void MenuMap::OnBoughtEvent(int) {}

void MenuMap::OnClickBtnEmail(Action<> nextAction) {
	nextAction();
}

// --- upgrades ---

void WorldMapUIController::OnClickButtonUpgrade() {}
void WorldMapUIController::UpdateUpgradeRedDot() {}
void WorldMapUIController::ScaleBtnUpgrade() {}

// --- shop, ads ---

void WorldMapUIController::OnClickButtonShop() {}
void WorldMapUIController::UpdateShopNotePoint() {}
void WorldMapUIController::UpdateStarterPack() {}
void WorldMapUIController::UpdateBtnStarterPackV2() {}
void WorldMapUIController::UpdateFlavorPackButton() {}
void WorldMapUIController::UpdateSpecialOfferButton() {}
void WorldMapUIController::UpdateSpecialOfferV2Button() {}
void WorldMapUIController::UpdateGemPackBtn() {}
void WorldMapUIController::UpdateBtnIAPSale() {}
void WorldMapUIController::ShowBtnFailuePack() {}

// --- quests ---

void WorldMapUIController::OnClickButtonAchievement(Action<> onHide) {
	onHide();
}

void WorldMapUIController::OnClickButtonHappiness() {}
void WorldMapUIController::OnClickBtnSpin() {}
void WorldMapUIController::UpdateDailyQuestButton() {}
void WorldMapUIController::UpdateHappinessButton() {}
void WorldMapUIController::CheckShowBtnSpin() {}
void WorldMapUIController::CheckShowBtnAchievement() {}
void WorldMapUIController::ShowNoteIconAchi() {}
void WorldMapUIController::HideNoteIconAchi() {}

// --- seasons, social, services ---

void WorldMapUIController::OnClickBtnBook() {}
void WorldMapUIController::CheckShowBtnEventCL() {}
void WorldMapUIController::ScaleBtnBook() {}
void WorldMapUIController::UpdateListEventPopupButtons() {}
void WorldMapUIController::OnClickButtonSocial() {}
void WorldMapUIController::OnClickButtonRate(bool) {}
void WorldMapUIController::UpdateMenuNotePoint(int) {}
