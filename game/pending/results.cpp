#include "game/level/GameplayManager.h"
#include "game/level/hud/UIManager.h"
#include "game/results/screens/LevelGoalController.h"

// Until there is something to choose, a lost level simply starts again.
REGISTER(LevelGoalController)

void LevelGoalController::SetData(const Gameplay::GameplayDataRow& row, int levelIdx, int stage, int replay, const Gameplay::MenuDataRow&) {
	gamePlayDataRow = row;
	levelId = levelIdx;
	tier = stage;
	levelReplay = replay;
}

void LevelGoalController::SetOpenByGameLose(Action<> close) {
	openByGameLose = true;
	closeCallBack = std::move(close);
}

void LevelGoalController::HideUpgradeAnim() {}

void LevelGoalController::OnShow() {
	OnHide();
	Gameplay::GameplayManager::Instance()->UI()->OnLevelCompletedPressed_Retry();
}
