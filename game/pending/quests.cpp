#include "game/quests/screens/GoldenBoxController.h"
#include "game/quests/screens/WinningStreakDropDown.h"

REGISTER(WinningStreakDropDown)
REGISTER(GoldenBoxController)

void WinningStreakDropDown::ShowEffectLevelGoal() {}
void WinningStreakDropDown::ShowEffectWin() {}
void WinningStreakDropDown::ShowEffectLose() {}

bool GoldenBoxController::CheckShowWarning() {
	return false;
}
