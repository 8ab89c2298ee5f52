#include "game/quests/AchievementManager.h"
#include "game/quests/DailyQuestManager.h"

void AchievementManager::CheckResetDateTimeAchievement(int, bool) {}
void AchievementManager::ResetScoreCurrentDay() {}
void AchievementManager::ForceSetAchievementStar(int) {}
void DailyQuestManager::ResetInit() {}
void AchievementManager::CountUseBoost(BOOST_TYPE) {}
void DailyQuestManager::TrackSpendGem(int) {}
void DailyQuestManager::TrackPurchaseBoosterPack() {}
void DailyQuestManager::TrackUseBoosterType(BOOST_TYPE) {}
