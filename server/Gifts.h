#pragma once

#include "server/Call.h"

namespace Server {
	// The numbers by which the game knows what it is given.
	enum class Gift { Coins = 0, Gems = 1, DoubleCoins = 2, Pan = 3, QuickCooking = 4, Lollipop = 5, HappyHour = 6, Groceries = 7, Heart = 10, MoreTime = 12,
		MoreGuests = 13, Combo = 17, HappyHand = 18, SecondChance = 22 };

	// A gift as it stands in lists of rewards. Coins go to the restaurant that is the player's newest then.
	inline Json MakeReward(Gift gift, int quantity) {
		Json reward = Json::Object({{"type", gift}, {"quantity", quantity}});
		if (gift == Gift::Coins) {
			reward.Set("resId", -1);
		}
		return reward;
	}

	// By what a claim is known when it comes again, since its first answer may have been lost: the id that the game has given it. Older
	// versions of the game give none, and are known by their device.
	inline std::string GetClaimer(const Call& call) {
		const std::string id = call.Text("claim_id");
		return id.empty() ? call.visitor.device : Digest(id);
	}

	// The answer to whoever claims a gift that was claimed already. Who has claimed it can do that at any time. For anybody else it would be
	// a second gift, also for another phone of the same player.
	inline Json ClaimAgain(const Call& call, const std::string& claimer) {
		return claimer == GetClaimer(call) ? "" : throw Refusal();
	}
}
