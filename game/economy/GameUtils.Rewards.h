#pragma once

#include "game/data/AnalyticDatas.h"
#include "game/data/CURRENCY_CHANGE_TYPE.h"
#include "game/data/GameRewards.h"

// The one way by which rewards reach the player: coins, gems, boosters, hearts. Restaurants, decorations, keys, stars and
// full upgrades are given by their own features. updateImmediately tells the top bar at once; without it whoever shows
// the reward does that when it arrives there. Hearts show at once in any case: see TopbarMap::HoldHearts.
namespace GameUtils {
	// Gives the player every line with a quantity.
	void SaveGameRewards(const GameRewards& rewards, bool updateImmediately = true, const AnalyticDatas& analyticDatas = {},
		CURRENCY_CHANGE_TYPE currencyChangeType = CURRENCY_CHANGE_TYPE::EARNED);
	void SaveListGameRewardItem(const std::vector<GameRewardItem>& rewards, bool updateImmediately = true,
		const AnalyticDatas& analyticDatas = {}, CURRENCY_CHANGE_TYPE currencyChangeType = CURRENCY_CHANGE_TYPE::EARNED);
	void SaveGameRewardItem(const GameRewardItem& reward, bool updateImmediately = true, const AnalyticDatas& analyticDatas = {},
		CURRENCY_CHANGE_TYPE currencyChangeType = CURRENCY_CHANGE_TYPE::EARNED);

	// The player has exactly that much afterwards, also nothing. For corrections by the server.
	void SaveForceGameRewards(const GameRewards& rewards, bool updateImmediately = true, const AnalyticDatas& analyticDatas = {});
	void SaveForceGameRewardItem(const GameRewardItem& reward, bool updateImmediately = true, const AnalyticDatas& analyticDatas = {});
}
