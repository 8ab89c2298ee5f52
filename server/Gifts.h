#pragma once

#include "engine/storage/Json.h"

namespace Server {
	// The numbers by which the game knows what it is given.
	enum class Gift { Coins = 0, Gems = 1, DoubleCoins = 2, Pan = 3 };

	// As it stands in lists of rewards. Coins go to the restaurant that is the newest one then.
	inline Json MakeReward(Gift gift, int quantity) {
		Json reward = Json::Object({{"type", gift}, {"quantity", quantity}});
		if (gift == Gift::Coins) {
			reward.Set("resId", -1);
		}
		return reward;
	}
}
