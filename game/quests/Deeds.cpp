#include "game/data/Deeds.h"

#include "game/quests/AchievementManager.h"
#include "game/quests/DailyQuestManager.h"

namespace Deeds {
	void SpentGems(int gems) { DailyQuestManager::TrackSpendGem(gems); }
	void BoughtBooster(BOOST_TYPE type) { DailyQuestManager::TrackPurchaseBoosterPack(type); }
	void TookBooster(BOOST_TYPE type) { AchievementManager::CountUseBoost(type); }
	void UsedBooster(BOOST_TYPE type) { DailyQuestManager::TrackUseBoosterType(type); }
	void GotLollipops(int count) { DailyQuestManager::TrackCollectLollipop(count); }
	void TookPack() { AchievementManager::PurcharseEvent(); }

	void SawVideo() { AchievementManager::WatchAdsEvent(); }
	void GotVideoGift() { DailyQuestManager::TrackWatchAd(); }

	void UpgradedItem(int restId, int itemId, int level) { DailyQuestManager::TrackUpgrade(restId, itemId, level); }
	void PaidUpgrade(int restId, int coins) { AchievementManager::UpgradeEvent(restId, coins); }
	void UpgradedEverything(int restId) { DailyQuestManager::TrackUpgradeFull(restId); }

	void PlayedEndlessLevel(int combos) {
		DailyQuestManager::TrackByAction(DailyQuestAction::PLAY_WKZ_LEVEL);
		DailyQuestManager::TrackMakeCombo5(combos);
	}

	void ConnectedAccount() { DailyQuestManager::TrackConnectFacebook(); }
	void ChangedName() { DailyQuestManager::TrackByAction(DailyQuestAction::UPDATE_PLAYER_NAME); }
	void InvitedFriend() { DailyQuestManager::TrackInviteFriend(); }
	void JoinedTeam() { DailyQuestManager::TrackJoinATeam(); }
	void AskedForHeart() { DailyQuestManager::TrackRequestHeart(); }
	void AskedForCoins() { DailyQuestManager::TrackRequestCoin(); }
	void SentHeart() { DailyQuestManager::TrackSendHeart(); }
	void SentCoins() { DailyQuestManager::TrackSendCoin(); }

	void SortAchievements() { AchievementManager::SortListAchievement(); }
	void TellOfFinishedQuest() { DailyQuestManager::CheckAutoPopupAlert(); }
}
