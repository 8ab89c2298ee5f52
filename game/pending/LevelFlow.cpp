// What stands between two levels while there is no map: the popup with the next level's goal, and a button that opens it again.

#include "engine/core/Scenes.h"
#include "engine/play/ScriptPlayer.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/data/DataManager.h"
#include "game/economy/HeartController.h"
#include "game/economy/UITopbarManager.h"
#include "game/foundation/MonoExtensions.h"
#include "game/level/GameplayDataManager.h"
#include "game/level/GameplayManager.h"
#include "game/map/APIItemMapSupport.h"
#include "game/map/APILevelSupport.h"
#include "game/results/screens/LevelGoalController.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/popups/UIUtils.h"
#include "game/ui/sound/AudioConstant.h"
#include "game/ui/sound/AudioManager.h"
#include "game/ui/texts/I18nExtension.h"

using Gameplay::GameplayManager;

namespace {
	struct NextLevel {
		int level = 1;
		int stage = 1;
	};

	// The first one that wasn't won yet; once all were, the first that has a stage left. Some are still to be written.
	NextLevel FindNextLevel(int restaurant) {
		NextLevel next{1, APIItemMapSupport::GetMaxStageRestaurant(restaurant) + 1};
		for (int level = 1; Gameplay::GameplayDataManager::Instance()->GetGameplayData(restaurant, level, 1); level++) {
			int stage = DataManager::Instance()->GetLevelStage(restaurant, level) + 1;
			if (stage < next.stage) {
				next = {level, stage};
			}
		}
		next.stage = std::min(next.stage, std::max(1, APIItemMapSupport::GetMaxStageRestaurant(restaurant)));
		return next;
	}
}

// The button with the next level.
class NextLevelCard : public Component {
	Ref<Text> txtLevel;
	Ref<Button> btnPlay;
	COMPONENT(NextLevelCard, Component, txtLevel, btnPlay)

protected:
	void OnStart() override {
		GameplayManager::CurrentRestaurant = APIItemMapSupport::GetFirstRestTaurant();
		APILevelSupport::levelReplay = -1;
		next = FindNextLevel(GameplayManager::CurrentRestaurant);
		I18nExtension::SetTextI18n(txtLevel, "GamePlay/LEVEL_FORMAT", {{"LEVEL", std::to_string(next.level)}});
		btnPlay->onClick.Add(this, &NextLevelCard::OnClickPlay);
		UITopbarManager::ShowTopbarMap(1);
		btnPlay->node->SetActive(false);
		AudioConstant::SetLocation(LocationAudio::Map);
		AudioManager::PlayMusicMap();
		MonoExtensions::InvokeSafe(this, &NextLevelCard::ShowNews, 0.6f); // once the loading picture has gone
	}

private:
	// Why a restaurant didn't open must be read first; the button leads on.
	void ShowNews() {
		if (!PopupManager::IsNoActivePopup()) {
			btnPlay->node->SetActive(true);
			return;
		}
		if (next.level == 1 && next.stage > 1) {
			UIUtils::ShowMsg("all_levels_won", next.stage == 2 ? "all_levels_won_msg2" : "all_levels_won_msg3", "OK", "", "", {}, {this, &NextLevelCard::OnClickPlay});
			return;
		}
		HeartController::IsHasHeartOrInfinityHeart({this, &NextLevelCard::ShowGoal}, {this, [this] { btnPlay->node->SetActive(true); }});
	}

	void OnClickPlay() {
		HeartController::IsHasHeartOrInfinityHeart({this, &NextLevelCard::ShowGoal}, [] { PopupManager::OpenPopupWindows(UIConstants::UIBuyHeart); });
	}

	void ShowGoal() {
		auto* levels = Gameplay::GameplayDataManager::Instance();
		const auto* row = levels->GetGameplayData(GameplayManager::CurrentRestaurant, next.level, next.stage);
		const auto* menu = levels->GetMenuDataRow(GameplayManager::CurrentRestaurant, next.level, next.stage);
		if (!row || !menu || PopupManager::IsActivePopup(UIConstants::UILevelGoal)) {
			return;
		}
		btnPlay->node->SetActive(false);
		Action<> showButton(this, [this] { btnPlay->node->SetActive(true); });
		PopupManager::OpenPopupWindows(UIConstants::UILevelGoal, {.onHideCallBack = showButton, .onLoaded = [next = next, row = *row, menu = *menu](UIPopWindows* popup) {
			if (auto* goal = dynamic_cast<LevelGoalController*>(popup)) {
				goal->SetData(row, next.level, next.stage, -1, menu);
			}
		}});
	}

	NextLevel next;
};
REGISTER(NextLevelCard)

// For looking at the map before it stands.
static Routine ShowMap(ScriptPlayer::Words) {
	auto* card = Scenes::FindComponent<NextLevelCard>();
	if (!card) {
		throw Error("no level is over yet");
	}
	PopupManager::ClearAllPopWindows();
	for (Node* part : card->node->GetParent()->GetChildren()) {
		part->SetActive(part->name == "map");
	}
	co_return;
}
[[maybe_unused]] static const bool canShowMap = (ScriptPlayer::AddCommand("map", "shows what there is of the map, after a level", ShowMap), true);
