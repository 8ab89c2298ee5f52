#include "game/contests/APIEventManager.h"
#include "game/level/GameplayManager.h"
#include "tests/play/ContestGame.h"

namespace {
	class WeeklyLevelsTest : public ContestGame {
	protected:
		static void SetUpTestSuite() {
			ContestGame::SetUpTestSuite();
			ScriptPlayer::AddCommand("earn COINS", "", [](ScriptPlayer::Words words) -> Routine {
				Gameplay::GameplayManager::Instance()->OnAddCoin(int(ScriptPlayer::Number(words, 1)));
				Gameplay::GameplayManager::Instance()->UpdateProcessBarText();
				co_return;
			});
		}
	};
}

// From the map's button into a level without end, again, and back.
TEST_F(WeeklyLevelsTest, LeadBackToTheirEvent) {
	Play(R"(taught
sleep 8
calm
tap eventControler
wait UIEvent/btnPlay 5
sleep 1
tap UIEvent/btnPlay
wait UIUserProfile/inputNameEx 5
type UIUserProfile/inputNameEx "Anna"
wait UIUserProfile/btnContinue 5
tap UIUserProfile/btnContinue
gone UIUserProfile 5
sleep 1
tap UIEvent/btnPlay
wait UILevelGoalEvent/btnPlay 5
sleep 1
tap UILevelGoalEvent/btnPlay
wait UIMsgBox/btnYes 5
sleep 1
tap UIMsgBox/btnYes
wait UIGoal 30
gone UIGoal 10
sleep 1
expect processBarText "0/90"
earn 100
expect processBarText "100/220"
end lost 340 0 0 5
wait btnNextFail 5
sleep 1.2
tap btnNextFail
expect txtCurrentScore "340" 5
wait btnRetry 5
sleep 1
tap btnRetry
expect UILevelGoalEvent/txtGoal "340" 5
sleep 1
tap UILevelGoalEvent/btnPlay
wait UIGoal 5
gone UIGoal 10
sleep 1
expect processBarText "0/90"
earn 60
slow_line 8
tap pauseButton
wait UIPauseGame/pausePopupBackButton 5
sleep 1
tap UIPauseGame/pausePopupBackButton
wait btnGreat 10
sleep 1
tap btnGreat
close_until UIEvent
wait UIEvent/btnPlay 5
expect btnRes1/txtMeTotalScore "340" 1
expect btnRes1/txtTotalScore "400" 1
)");
}
