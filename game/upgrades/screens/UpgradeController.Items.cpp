#include "engine/motion/SkeletonView.h"
#include "game/data/DataManager.h"
#include "game/data/DataRestaurant.h"
#include "game/data/DataUpgrade.h"
#include "game/data/Deeds.h"
#include "game/foundation/EventManager.h"
#include "game/level/GameplayManager.h"
#include "game/tutorials/TutorialActions.h"
#include "game/tutorials/TutorialMapManager.h"
#include "game/ui/effects/GetWorldPos.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/ways/UIUtils.Upgrades.h"
#include "game/upgrades/UpgradeManager.h"
#include "game/upgrades/UpgradeUtils.h"
#include "game/upgrades/screens/UpgradeController.h"
#include "game/upgrades/screens/UpgradeConvertController.h"
#include "game/upgrades/screens/UpgradeDetailController.h"
#include "game/upgrades/screens/UpgradeItemController.h"
#include "game/upgrades/screens/UpgradeTabController.h"

#include <algorithm>

// --- what to buy next ---

// type: a tab, or -1 for all.
const UpgradeData* UpgradeController::FindNext(int type, bool withBought) const {
	const UpgradeData* next = nullptr;
	for (const UpgradeData& row : GetRows()) {
		bool isOffered = row.hide != 1 && row.recommend != 0 && (type == -1 || int(row.tab) == type) && UpgradeUtils::IsUnlocked(*dataRestaurant, row);
		bool isOpen = withBought || dataRestaurant->dataUpgrade->GetUpgradeData(row.id).lvl < row.level;
		if (isOffered && isOpen && (!next || row.recommend < next->recommend)) {
			next = &row;
		}
	}
	return next;
}

const UpgradeData* UpgradeController::FindRecommendData() const {
	return FindNext(-1, false);
}

const UpgradeData* UpgradeController::FindRecommendData(int type) const {
	return FindNext(type, false);
}

const UpgradeData* UpgradeController::FindRecommenMax(int type) const {
	return FindNext(type, true);
}

UpgradeItemController* UpgradeController::FindItemHightLight(int type) const {
	UpgradeTabController* tab = GetTab(UpgradeTab(type));
	const auto& cells = tab->listUpgradeItemCtrl;
	auto marked = std::ranges::find_if(cells, [](const auto& cell) { return cell->IsRecommended(); });
	if (marked != cells.end()) {
		return *marked;
	}
	if (tab->IsFullUpgrade()) { // also when it has no cells
		const UpgradeData* last = FindRecommenMax(type);
		return last ? tab->FindItem(last->id) : nullptr;
	}
	UpgradeItemController* best = cells.front();
	int first = 100; // beyond any recommendation
	for (const auto& cell : cells) {
		int place = cell->state == UPGRADE_STATE::AVAILABLE ? cell->upgradeData->recommend
			: cell->state == UPGRADE_STATE::COUNT_DOWN ? cell->currentData->recommend : 0;
		if (place > 0 && place < first) {
			best = cell;
			first = place;
		}
	}
	return best;
}

// --- selecting ---

void UpgradeController::OnSelectItem(const UpgradeData* prevData, const UpgradeData* currentData, const UpgradeData* upgradeData,
	UpgradeItemController* upgradeItem) {
	UpdateDetailsController(prevData, currentData, upgradeData, upgradeItem);
	selectAnimation->SetActive(true);
	selectAnimation->MoveInto(upgradeItem->node);
	selectAnimation->SetAsFirst();
	selectedItem = upgradeItem;
}

void UpgradeController::UpdateDetailsController(const UpgradeData* prevData, const UpgradeData* currentData, const UpgradeData* upgradeData,
	UpgradeItemController* upgradeItem) {
	upgradeDetailController->Init(prevData, currentData, upgradeData, upgradeItem, this);
}

void UpgradeController::AutoSelectItem(int itemId, bool playSound) {
	if (!upgradeArgs.upgradeCfg) {
		return;
	}
	upgradeIngredientTab->Init(GetRows(), this);
	upgradeMachineTab->Init(GetRows(), this);
	UpgradeItemController* item = upgradeMachineTab->FindItem(itemId);
	if (!item) {
		item = upgradeIngredientTab->FindItem(itemId);
	}
	if (item) {
		OpenUpgradeTab(item->currentData->tab);
		item->OnSelectItem(false, playSound);
	}
}

void UpgradeController::OnUpgradeSuccess(const UpgradeData& upgradeDataItem) {
	GetTab(upgradeDataItem.tab)->OnUpgradeSuccess(upgradeDataItem);
	RecommendNext();
	UpgradeManager::ShowInKitchen(upgradeArgs.mapId, upgradeDataItem);
	OnUpdateUpgradeProgress(true);
	gameplayUpgradeChar->GetState()->SetAnimation(0, "happy", false);
	gameplayUpgradeChar->GetState()->AddAnimation(0, "idle", true);
	Deeds::UpgradedItem(upgradeArgs.mapId, upgradeDataItem.id, upgradeDataItem.level);
	EventManager::RaiseOnUpgradeItemEvent();
}

void UpgradeController::RecommendNext() {
	dataRecomend = FindRecommendData();
	upgradeIngredientTab->UpdateRecommend();
	upgradeMachineTab->UpdateRecommend();
	UpdateIngredientRedPoint();
	UpdateMachineRedPoint();
}

// --- lessons ---

void UpgradeController::OnSelectItemTutorial(int itemId) {
	if (UpgradeItemController* item = upgradeMachineTab->FindItem(itemId)) {
		item->OnSelectItem(false, true);
	}
}

void UpgradeController::UpgradeItemTutorial() {
	upgradeDetailController->OnClickBtnUpgrade();
}

static void SelectMachine(int id) {
	if (UpgradeController* screen = UpgradeController::Instance) {
		screen->OnSelectItemTutorial(id);
	}
}

static void Upgrade() {
	if (UpgradeController* screen = UpgradeController::Instance) {
		screen->UpgradeItemTutorial();
	}
}

static void OpenTab(UpgradeTab tab) {
	UIUtils::OpenUpgrade(Gameplay::GameplayManager::CurrentRestaurant, {}, tab);
}

static constexpr const char* REMINDER = "upgr_reminder_infor"; // that better food brings more coins

static void TakeReminderForSeen() {
	DataManager::GetDataModel()->tutorial->SetInt(REMINDER, 1);
}

static void OpenReminder() {
	UIUtils::OpenUpgrade(1, {}, UpgradeTab::Ingredient, false, [](UIPopWindows* popup) {
		auto* screen = dynamic_cast<UpgradeController*>(popup);
		if (!screen || !screen->selectedItem) {
			return;
		}
		screen->selectedItem->node->Add<GetWorldPos>()->ConfigureName = "upgrade_recommeded_item";
		screen->upgradeIngredientTab->ForceRebuildScrollRect();
		screen->SetActionOnClose(TakeReminderForSeen);
	});
}

static const TutorialActions upgradeItemsActions({
	{"click_donut_fryer", TutorialTap::FOCUS, [] { SelectMachine(1); }},
	{"click_plate", TutorialTap::FOCUS, [] { SelectMachine(2); }},
	{"click_drink_machine", TutorialTap::FOCUS, [] { SelectMachine(8); }},
	{"upgrade_plate", TutorialTap::FOCUS, Upgrade},
	{"upgrade_drink_machine", TutorialTap::FOCUS, Upgrade},
	{"upgrade_donut_fryer", TutorialTap::FOCUS, [] {
		Upgrade();
		TutorialMapManager::SetFinishTutorial(TutorialMapManager::currentTut.get());
	}},
	{"click_convert", TutorialTap::FOCUS, [] {
		if (UpgradeConvertController* question = UpgradeConvertController::Instance) {
			question->callBack();
		}
	}},
	{"open_upgrade_game_lose_ingr", TutorialTap::FOCUS, [] { OpenTab(UpgradeTab::Ingredient); }},
	{"open_upgrade_game_lose_machine", TutorialTap::FOCUS, [] { OpenTab(UpgradeTab::Machine); }},
	{"open_upgrade_reminder", TutorialTap::FOCUS, OpenReminder},
	{"upgrade_recommeded_item", TutorialTap::FOCUS, [] {
		if (PopupManager::IsActivePopup(UIConstants::UIUpgrade)) {
			Upgrade();
			TakeReminderForSeen();
		}
	}},
	{"speed_up_item", TutorialTap::ANY, [] {
		if (UpgradeController* screen = UpgradeController::Instance) {
			screen->upgradeDetailController->OnClickBtnSpeedUp();
		}
	}},
});
