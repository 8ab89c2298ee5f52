#include "game/tour/screens/WorldTourLevelItem.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/DataManager.h"
#include "game/data/GameUtils.Rules.h"
#include "game/foundation/Logger.h"
#include "game/level/GameplayDataManager.h"
#include "game/map/screens/UINavigation.h"
#include "game/tour/DataWorldTour.h"
#include "game/tour/WorldTourData.h"
#include "game/tour/WorldTourManager.h"
#include "game/tour/screens/TourMessage.h"
#include "game/tour/screens/UIWorldTour.h"
#include "game/tour/screens/WorldTourChildItem.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"

REGISTER(WorldTourLevelItem)

void WorldTourLevelItem::OnCreate() {
	btnLevel->onClick.Add(this, &WorldTourLevelItem::OnClickBtnLevel);
}

// --- what it shows ---

void WorldTourLevelItem::Init(Action<> action, int level, WorldTourChildItem* row) {
	SetNormalBG();
	levelAction = std::move(action);
	controller = row;
	currentLvl = level;
	auto* progress = DataManager::Get<DataWorldTour>();
	const int rest_id = row->data.rest_id;
	currentTier = progress->GetLevelStage(rest_id, worldTourLvl);
	for (const Ref<Text>& label : {txtLevelLock, txtLevel2, txtLevel}) {
		label->SetText(worldTourLvl);
	}
	worldTourLvl == 1 || progress->GetLevelStage(rest_id, worldTourLvl - 1) > 0 ? OnUnLock() : OnLock();
	for (int i = 0; i < int(stars.size()); i++) {
		stars[size_t(i)]->node->SetActive(i < currentTier);
	}
}

void WorldTourLevelItem::UpdateLevelButtonBG() {
	UIWorldTour* screen = UIWorldTour::Instance;
	if (!screen || lvlLockRoot->IsActive() || !controller) {
		return;
	}
	const bool isChosen = screen->currentSelectedRestId == controller->data.rest_id && screen->currentSelectedLevelId == worldTourLvl;
	isChosen ? SetChooseBG() : SetNormalBG();
}

void WorldTourLevelItem::SetChooseBG() {
	lvlChooseBG->SetActive(true);
	flareEffect->SetActive(true);
	lvlNormalBG->SetActive(false);
}

void WorldTourLevelItem::SetNormalBG() {
	lvlChooseBG->SetActive(false);
	flareEffect->SetActive(false);
	lvlNormalBG->SetActive(true);
}

void WorldTourLevelItem::OnLock() {
	lvlOpenRoot->SetActive(false);
	lvlLockRoot->SetActive(true);
}

void WorldTourLevelItem::OnUnLock() {
	lvlOpenRoot->SetActive(true);
	lvlLockRoot->SetActive(false);
}

// --- playing it ---

void WorldTourLevelItem::OpenNaviAndDownload(int rest_id) {
	UINavigation::OpenToFetch(rest_id);
}

bool WorldTourLevelItem::TellObstacle() const {
	const int rest_id = controller->data.rest_id;
	if (!GameUtils::IsRestaurantUnLocked(rest_id)) {
		ShowTourMessage("Event/world_tour_not_unlock_title", "Event/world_tour_not_unlock_content", {{"REST_NAME", APIItemMapSupport::GetNameRestI18(rest_id)}});
		return true;
	}
	// Its content must be downloaded first. That of restaurant 1 has come with the game.
	if (rest_id != 1 && !APIItemMapSupport::RestCanPlayNow(rest_id)) {
		ShowTourMessage("Event/world_tour_require_download_title", "Event/world_tour_require_download_content", {}, [rest_id] { OpenNaviAndDownload(rest_id); });
		return true;
	}
	if (currentTier >= 3) {
		ShowTourMessage("Event/world_tour_max_tier", "Event/world_tour_max_tier_content");
		return true;
	}
	return false;
}

void WorldTourLevelItem::OnClickBtnLevel() {
	if (WorldTourManager::IsFinished()) {
		WorldTourManager::ShowFinishedPopup();
	} else if (lvlLockRoot->IsActive()) {
		ShowTourMessage("Event/world_tour_this_level_locked_title", "Event/world_tour_this_level_locked");
	} else if (controller && !TellObstacle()) {
		WorldTourManager::PlayWithHeart({this, &WorldTourLevelItem::StartLevel});
	}
}

// The restaurant's own rules, but for the goals that the tour changes.
static std::shared_ptr<Gameplay::GameplayDataRow> FindTourRow(int rest_id, int level, int tier) {
	const auto* row = Gameplay::GameplayDataManager::Instance()->GetGameplayData(rest_id, level, tier);
	if (!row) {
		return nullptr;
	}
	auto copy = std::make_shared<Gameplay::GameplayDataRow>(*row);
	if (const auto* changes = WorldTourManager::GetCustomGamePlayDataRow(rest_id, level, tier)) {
		auto change = [](auto& value, const auto& wanted) {
			if (wanted != -1) {
				value = wanted;
			}
		};
		change(copy->isFinish, changes->isFinish);
		change(copy->winScore, changes->winScore);
		change(copy->timeCusWait, changes->timeCusWait);
		change(copy->timeLevel, changes->timeLevel);
	}
	return copy;
}

void WorldTourLevelItem::StartLevel() {
	const int rest_id = controller->data.rest_id;
	auto row = FindTourRow(rest_id, currentLvl, currentTier + 1);
	if (!row) {
		Logger::Instance()->Error<WorldTourLevelItem>("there is no level {0} of restaurant {1} in stage {2}", currentLvl, rest_id, currentTier + 1);
		return;
	}
	WorldTourManager::currentRest = WorldTourManager::lastRestPlayed = rest_id;
	WorldTourManager::currentLvl = currentLvl;
	WorldTourManager::worldTourLvl = worldTourLvl;
	WorldTourManager::currentTier = currentTier + 1;
	WorldTourManager::currentGamePlayDataRow = row;
	PopupManager::OpenPopupWindows(UIConstants::UILevelGoalWorldTour);
	if (UIWorldTour* screen = UIWorldTour::Instance) {
		screen->OnLevelSelected(rest_id, worldTourLvl);
	}
}
