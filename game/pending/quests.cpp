#include "game/quests/AchievementManager.h"
#include "game/quests/DailyQuestManager.h"
#include "game/quests/WinningStreakManager.h"

void AchievementManager::CheckResetDateTimeAchievement(int, bool) {}
void AchievementManager::ResetScoreCurrentDay() {}
void AchievementManager::ForceSetAchievementStar(int) {}
void AchievementManager::CountAddTopping(int, int) {}
void AchievementManager::LevelLoseEvent(int, int, int) {}
void AchievementManager::BackMapEvent(int, int) {}
void AchievementManager::CountUseBoost(BOOST_TYPE) {}

void DailyQuestManager::ResetInit() {}
void DailyQuestManager::OnGameLoseEvent() {}
void DailyQuestManager::TrackSpendGem(int) {}
void DailyQuestManager::TrackPurchaseBoosterPack() {}
void DailyQuestManager::TrackUseBoosterType(BOOST_TYPE) {}

int WinningStreakManager::GetNumCoinBonus(int) {
	return 0;
}
