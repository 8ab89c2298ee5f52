#include "game/start/GameManager.h"

#include "engine/core/Scenes.h"
#include "engine/device/App.h"
#include "engine/ui/Keys.h"
#include "game/contests/APIEventManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"
#include "game/level/GameplayManager.h"
#include "game/level/HOLD_REASON.h"
#include "game/results/screens/DontGiveUpController.h"
#include "game/start/SceneName.h"
#include "game/start/screens/LoadingController.h"
#include "game/tutorials/TutorialManager.h"
#include "game/tutorials/UIFocusHelper.h"
#include "game/ui/popups/MessageBoxData.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/popups/UIUtils.h"

using Gameplay::GameplayManager;

REGISTER(GameManager)

static const char* const questionSuffix = "quit_ui";

static bool IsAsking() {
	return PopupManager::IsActivePopup(UIConstants::UIMsgBox + std::string(questionSuffix));
}

void GameManager::OnUpdate() {
	if (Keys::IsDown(Key::Escape) && !IsAsking() && IsBackKeyHeard()) {
		AskToQuit();
	}
	// Asked anew in each frame: a level may begin under the question, and anybody may clear it away.
	GameplayManager::Hold(HOLD_REASON::QUIT_QUESTION, GameplayManager::LevelStarted && IsAsking());
}

bool GameManager::IsBackKeyHeard() const {
	GameConfigManager* configs = GameConfigManager::Instance();
	bool isAllowed = !configs || !configs->tableGlobal || configs->tableGlobal->enable_quit_game_popup != 0;
	return isAllowed && Scenes::GetActiveName() != SceneName::SCENE_DOWNLOAD_DATA && !LoadingController::Instance()
		&& !Gameplay::TutorialManager::HasTutorial && !Gameplay::TutorialManager::IsBubbleActive() && !UIFocusHelper::IsActiveFocus();
}

void GameManager::AskToQuit() {
	UIUtils::ShowMsgBox({.chooseNo = {this, &GameManager::Leave}, .message = "quit_confirm_msg", .title = "title_quit_game", .yesText = "btn_no",
		.noText = "OK", .revertBtn = true, .hideOutSideBtn = true}, questionSuffix);
}

// Who would lose points of a running contest is asked once more.
void GameManager::Leave() {
	if (Scenes::GetActiveName() != SceneName::SCENE_BLANK) {
		TryQuitApp();
		return;
	}
	EventQM::APIManager::CheckHasEventRuning({this, &GameManager::TryQuitApp}, {this, [this](EventQM::EventCountType kind) {
		if (GameplayManager::Instance()->GetCurrentScoreEvent(kind) < 1
			|| !DontGiveUpController::Open(GAMEPLAY_POPUP_TYPE::GAMEPLAY_POPUP_TYPE_COUNT, kind)) {
			TryQuitApp();
		}
	}});
}

void GameManager::TryQuitApp() {
	if (!isQuiting) {
		isQuiting = true;
		StartRoutine(QuitApp());
	}
}

// What the scene still has to save is saved before the app ends.
Routine GameManager::QuitApp() {
	std::string last = Scenes::GetActiveName();
	Scenes::Create("quit");
	Scenes::SetActive("quit");
	Scenes::Unload(last);
	co_await NextFrame();
	App::Quit();
}
