#pragma once

#include "game/data/ConfigText.h"
#include "game/data/GameRewardItem.h"

// The numbers of teams: how large they are, what they cost, and what it brings to help each other.
class TableSocial {
	CONFIG_TABLE(TableSocial, "table_social.json")
	// The numbers that hold now; before the table was read, the usual ones. Don't keep the reference: a newer table may replace this one.
	static const TableSocial& GetRules();

	int totalMemberInTeam = 50;
	int minLevelJoinTeam = 20;
	int costGemCreateTeam = 10;
	int levelWinAutoInvitePopup = 1; // levels to win before teams invite again
	int restaurantUnlockRewards = 200; // coins, when a team mate has opened a restaurant
	int timeBlockChatMsg = 5; // seconds from one text to the next

	// --- helping; coins come from the helper's restaurant, or go to the newest one ---
	int helpCoinRewards = 100;     // for a heart
	int helpBoostCoinRewards = 200; // for a booster
	std::vector<GameRewardItem> rewardHelpCoin; // for coins
	int helpCoinAmount = 200;      // that each helper pays
	int helpCoinAmountTotal = 600; // that somebody asks for
	int helpCoinTimes = 3;         // helpers for each request
	int helpHeartTimes = 3;

	// --- asking again sooner; times are seconds ---
	int speedUpRequestGemCost = 19;
	int speedUpRequestTimeHeart = 3600; // what a video takes off the wait; 0: all of it
	int speedUpRequestTimeCoin = 3600;
	int speedUpCostHeartTimeSecs = 900;
	int speedUpCostHeartRate = 1; // gems for that time
	int speedUpCostCoinTimeSecs = 900;
	int speedUpCostCoinRate = 1;

	RECORD(totalMemberInTeam, minLevelJoinTeam, costGemCreateTeam, levelWinAutoInvitePopup, restaurantUnlockRewards, timeBlockChatMsg,
		helpCoinRewards, helpBoostCoinRewards, rewardHelpCoin, helpCoinAmount, helpCoinAmountTotal, helpCoinTimes, helpHeartTimes,
		speedUpRequestGemCost, speedUpRequestTimeHeart, speedUpRequestTimeCoin, speedUpCostHeartTimeSecs, speedUpCostHeartRate,
		speedUpCostCoinTimeSecs, speedUpCostCoinRate)
};
