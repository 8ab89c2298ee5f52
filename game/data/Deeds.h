#pragma once

enum class BOOST_TYPE : int;

// What players do outside of a level's result, told where it happens. game/quests/Deeds.cpp shows who counts it: daily quests,
// achievements, or both.
namespace Deeds {
	void SpentGems(int gems);
	void BoughtBooster(BOOST_TYPE type);
	// Achievements count boosters that left the stock, daily quests those whose use is reported to analytics. Both count one that is free for
	// a while, too.
	void TookBooster(BOOST_TYPE type);
	void UsedBooster(BOOST_TYPE type);
	void GotLollipops(int count);
	void TookPack();

	// Achievements count videos that were watched, quests the gifts that they brought.
	void SawVideo();
	void GotVideoGift();

	// A kitchen item has reached a level of its upgrades.
	void UpgradedItem(int restId, int itemId, int level);
	void PaidUpgrade(int restId, int coins);
	void UpgradedEverything(int restId);

	// A step of the weekly event, with so many whole runs of combos.
	void PlayedEndlessLevel(int combos);

	void ConnectedAccount();
	void ChangedName();
	void InvitedFriend();
	void JoinedTeam();
	void AskedForHeart();
	void AskedForCoins();
	void SentHeart();
	void SentCoins();

	// Call it before the map's chain of popups goes on, which tells of the first achievement in the list.
	void SortAchievements();
	// Shows the map's alert when a daily quest is done.
	void TellOfFinishedQuest();
}
