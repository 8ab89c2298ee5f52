#pragma once

#include "server/Call.h"

namespace Server {
	// The numbers by which the game knows what it is given.
	enum class Gift { Coins = 0, Gems = 1, DoubleCoins = 2, Pan = 3 };

	// A gift as it stands in lists of rewards. Coins go to the restaurant that is the player's newest then.
	inline Json MakeReward(Gift gift, int quantity) {
		Json reward = Json::Object({{"type", gift}, {"quantity", quantity}});
		if (gift == Gift::Coins) {
			reward.Set("resId", -1);
		}
		return reward;
	}

	// The answer to whoever claims a gift that was claimed already. The first answer may have been lost, so the device that got it
	// can do that at any time. On another device of the same player it would be a second gift.
	inline Json ClaimAgain(const Call& call, const std::string& device) {
		return device == call.visitor.device ? "" : throw Refusal();
	}
}
