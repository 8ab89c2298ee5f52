#include "game/start/GameManager.h"

#include "engine/core/Scenes.h"
#include "engine/device/App.h"
#include "engine/ui/Keys.h"
#include "game/contests/APIEventManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"
#include "game/level/GameplayManager.h"
#include "game/results/screens/DontGiveUpController.h"
#include "game/start/SceneName.h"
#include "game/start/screens/LoadingController.h"
#include "game/tutorials/TutorialManager.h"
#include "game/ui/popups/MessageBoxData.h"
#include "game/ui/popups/UIUtils.h"

using Gameplay::GameplayManager;

REGISTER(GameManager)

// Before a level runs and after its end there is nothing to hold, and nothing may be set going.
static void TellLevel(const char* code) {
	GameplayManager* level = GameplayManager::Instance();
	if (level && GameplayManager::LevelStarted) {
		level->OnPressedEscape(code);
	}
}

void GameManager::OnUpdate() {
	if (quitConfirm) {
		TellLevel("pause"); // it may have begun only now
	} else if (Keys::IsDown(Key::Escape) && IsBackKeyHeard()) {
		AskToQuit();
	}
}

bool GameManager::IsBackKeyHeard() const {
	GameConfigManager* configs = GameConfigManager::Instance();
	bool isAllowed = !configs || !configs->tableGlobal || configs->tableGlobal->enable_quit_game_popup != 0;
	return isAllowed && Scenes::GetActiveName() != SceneName::SCENE_DOWNLOAD_DATA && !LoadingController::Instance()
		&& !Gameplay::TutorialManager::HasTutorial;
}

void GameManager::AskToQuit() {
	quitConfirm = true;
	TellLevel("pause");
	MessageBoxData question = {.chooseYes = {this, &GameManager::Stay}, .chooseNo = {this, &GameManager::Leave}, .chooseClose = {this, &GameManager::Stay},
		.message = "quit_confirm_msg", .title = "title_quit_game", .yesText = "btn_no", .noText = "OK", .revertBtn = true, .hideOutSideBtn = true};
	UIUtils::ShowMsgBox(question, "quit_ui", {}, {this, [this] { quitConfirm = false; }});
}

void GameManager::Stay() {
	quitConfirm = false;
	TellLevel("resume");
}

// Who would lose points of a running contest is asked once more.
void GameManager::Leave() {
	quitConfirm = false;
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
