#include "game/quests/AchievementManager.h"
#include "game/quests/DailyBonusManager.h"
#include "game/quests/DailyQuestManager.h"
#include "game/quests/DailyQuestSegment.h"
#include "game/quests/DailyQuestUtils.h"
#include "game/quests/DataAchievement.h"
#include "game/quests/GoldenBoxManager.h"
#include "game/quests/WelcomeBackManager.h"
#include "game/quests/WinningStreakManager.h"
#include "game/quests/screens/GoldenBoxController.h"
#include "game/quests/screens/WinningStreakDropDown.h"

using ServeItemInfo = Gameplay::RestaurantUpgradeManager::ServeItemInfo;

// --- daily quests ---
REGISTER(DailyQuestManager)

void DailyQuestManager::OnCreate() {
	Base::OnCreate();
}

void DailyQuestManager::OnDestroy() {}

bool DailyQuestManager::IsUnLock() {
	return false;
}

void DailyQuestManager::DoInit() {}
void DailyQuestManager::ResetInit() {}
void DailyQuestManager::DoReset() {}
void DailyQuestManager::OnGameWinEvent() {}
void DailyQuestManager::OnGameLoseEvent() {}
void DailyQuestManager::TrackEarnStars() {}
void DailyQuestManager::TrackEarnStarsInRest(int) {}
void DailyQuestManager::TrackReachXStarLevel(int, int, int) {}
void DailyQuestManager::TrackReachXStarLevelNew(int, int, int) {}
void DailyQuestManager::TrackGetKeyForXLevel(int, int) {}
void DailyQuestManager::TrackCollectKeys() {}
void DailyQuestManager::TrackServeCustomer(int) {}
void DailyQuestManager::TrackServeCustomersInRest(int, int) {}
void DailyQuestManager::TrackEarnCoins(int) {}
void DailyQuestManager::TrackEarnCoinInRest(int, int) {}
void DailyQuestManager::TrackAddTopping(int) {}
void DailyQuestManager::TrackAddToppingInRest(int, int) {}
void DailyQuestManager::TrackMakeCombo5(int) {}
void DailyQuestManager::TrackUseBooster() {}
void DailyQuestManager::TrackUseBoosterType(BOOST_TYPE) {}
void DailyQuestManager::TrackPurchaseBoosterPack() {}
void DailyQuestManager::TrackCollectLollipop(int) {}
void DailyQuestManager::TrackSpendGem(int) {}
void DailyQuestManager::TrackUpgrade(int, int, int) {}
void DailyQuestManager::TrackUpgradeFull(int) {}
void DailyQuestManager::TrackWatchAd() {}
void DailyQuestManager::TrackConnectFacebook() {}
void DailyQuestManager::TrackInviteFriend() {}
void DailyQuestManager::TrackJoinATeam() {}
void DailyQuestManager::TrackRequestHeart() {}
void DailyQuestManager::TrackRequestCoin() {}
void DailyQuestManager::TrackSendHeart() {}
void DailyQuestManager::TrackSendCoin() {}
void DailyQuestManager::TrackByAction(DailyQuestAction) {}
void DailyQuestUtils::CheckUnClaimItems() {}

void DailyQuestUtils::GetUnClaimData(std::string&, int& id) {
	id = -1;
}

TimeSpan DailyQuestSegment::GetTimeSegmentLeft() {
	return {};
}

// --- achievements ---
void AchievementManager::LevelWinEvent(int, int, int, int, int) {}
void AchievementManager::CountAddTopping(int, int) {}
void AchievementManager::CountServeDishes(int, int, const std::map<std::string, ServeItemInfo>&) {}
void AchievementManager::LevelLoseEvent(int, int, int) {}
void AchievementManager::BackMapEvent(int, int) {}
void AchievementManager::CountUseBoost(BOOST_TYPE) {}
void AchievementManager::UpgradeEvent(int, int) {}
void AchievementManager::WatchAdsEvent() {}
void AchievementManager::PurcharseEvent() {}
void AchievementManager::CheckResetDateTimeAchievement(int, bool) {}
void AchievementManager::ResetScoreCurrentDay() {}
void AchievementManager::ForceSetAchievementStar(int) {}
void AchievementManager::SortListAchievement() {}

int AchievementManager::GetScoreItem(const AchievementModel&, const ModelAchievementData& record) {
	return record.Score;
}

bool AchievementManager::AchievementHasClaim() {
	return false;
}

// --- streak, lucky box, daily bonus, welcome back ---
REGISTER(WinningStreakDropDown)
REGISTER(GoldenBoxController)

void WinningStreakManager::CountWinning() {}
void WinningStreakManager::ResetStreak() {}

int WinningStreakManager::GetNumCoinBonus(int) {
	return 0;
}

int WinningStreakManager::GetCoinBonusBefore() {
	return 0;
}

void WinningStreakDropDown::ShowEffectLevelGoal() {}
void WinningStreakDropDown::ShowEffectWin() {}
void WinningStreakDropDown::ShowEffectLose() {}

bool GoldenBoxManager::IsFirstTime(int, int, int) {
	return false;
}

bool GoldenBoxManager::HasKeyFirstTime(int, int) {
	return true;
}

void GoldenBoxManager::CheckSetKeyFirstTime() {}

bool GoldenBoxController::CheckShowWarning() {
	return false;
}

bool DailyBonusManager::IsUnlock() {
	return false;
}

int DailyBonusManager::GetDayRewards() {
	return -1;
}

bool DailyBonusManager::HasClaimBefore() {
	return false;
}

void DailyBonusManager::CheckPushNotification() {}

Action<> WelcomeBackManager::CanAutoPopup(Action<> nextStep) {
	return nextStep;
}
