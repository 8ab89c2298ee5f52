#include "game/quests/AchievementManager.h"
#include "game/quests/DailyQuestManager.h"
#include "game/quests/GoldenBoxManager.h"
#include "game/quests/StarGiftBoxManager.h"
#include "game/quests/WinningStreakManager.h"
#include "game/quests/screens/GoldenBoxController.h"
#include "game/quests/screens/WinningStreakDropDown.h"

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
void WinningStreakManager::CountWinning() {}
void AchievementManager::CountServeDishes(int, int, const std::map<std::string, Gameplay::RestaurantUpgradeManager::ServeItemInfo>&) {}
void AchievementManager::LevelWinEvent(int, int, int, int, int) {}
void DailyQuestManager::OnGameWinEvent() {}
void DailyQuestManager::TrackGetKeyForXLevel(int, int) {}
void DailyQuestManager::TrackCollectKeys() {}
void DailyQuestManager::TrackEarnStars() {}
void DailyQuestManager::TrackEarnStarsInRest(int) {}
void DailyQuestManager::TrackReachXStarLevel(int, int, int) {}
void DailyQuestManager::TrackReachXStarLevelNew(int, int, int) {}
void DailyQuestManager::TrackServeCustomer(int) {}
void DailyQuestManager::TrackServeCustomersInRest(int, int) {}
void DailyQuestManager::TrackEarnCoins(int) {}
void DailyQuestManager::TrackEarnCoinInRest(int, int) {}
void DailyQuestManager::TrackAddTopping(int) {}
void DailyQuestManager::TrackAddToppingInRest(int, int) {}
void DailyQuestManager::TrackMakeCombo5(int) {}
void DailyQuestManager::TrackWatchAd() {}
void WinningStreakManager::ResetStreak() {}

int WinningStreakManager::GetCoinBonusBefore() {
	return 0;
}

void StarGiftBoxManager::AddStar(int) {}

bool GoldenBoxManager::IsFirstTime(int, int, int) {
	return false;
}

void GoldenBoxManager::CheckSetKeyFirstTime() {}

REGISTER(WinningStreakDropDown)

void WinningStreakDropDown::ShowEffectWin() {}
void WinningStreakDropDown::ShowEffectLose() {}

void DailyQuestManager::TrackUseBooster() {}

REGISTER(GoldenBoxController)

bool GoldenBoxController::CheckShowWarning() {
	return false;
}

bool GoldenBoxManager::HasKeyFirstTime(int, int) {
	return true;
}

void WinningStreakDropDown::ShowEffectLevelGoal() {}
