#pragma once

#include "game/analytics/AnalyticDatas.h"
#include "game/economy/CURRENCY_CHANGE_TYPE.h"
#include "game/economy/GameRewards.h"

namespace GameUtils {
	// Gives the player every line with a quantity. updateImmediately: the top bar hears of it at once.
	void SaveGameRewards(const GameRewards& rewards, bool updateImmediately = true, const AnalyticDatas& analyticDatas = {},
		CURRENCY_CHANGE_TYPE currencyChangeType = CURRENCY_CHANGE_TYPE::EARNED);
}
