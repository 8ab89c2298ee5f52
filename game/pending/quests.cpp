#include "game/quests/AchievementManager.h"
#include "game/quests/DailyQuestManager.h"

void AchievementManager::CheckResetDateTimeAchievement(int, bool) {}
void AchievementManager::ResetScoreCurrentDay() {}
void AchievementManager::ForceSetAchievementStar(int) {}
void DailyQuestManager::ResetInit() {}
