#pragma once

#include "engine/core/Action.h"
#include "game/foundation/OfPlayer.h"
#include "game/server/APIBase.h"
#include "game/server/APIResultBase.h"

#include <map>
#include <optional>

// The cups that the player has won, by restaurant: {"rest_id": 3, "t2": 1} is one of the cup 2.
class APIUserTrophyManager {
public:
	static inline OfPlayer<Json> listUserTrophy; // as the server lists them
	// None after a login, until they were asked for again.
	static inline OfPlayer<std::optional<std::map<int, Json>>> dicPlayerTrophy{std::map<int, Json>()};

	// No server tells them yet: those that are known stay, and there are none of another player.
	static void GetPlayerTrophy(Action<> onloaded = {}, Action<> onfail = {});
	// Takes the list. A restaurant that stands there twice counts as it does first.
	static void ParseJArrayToDic();
	// An empty object for a restaurant without any.
	static Json GetTrophyByRest(int idRest);
};

struct APIUserTrophyGet : APIBase {
	APIUserTrophyGet() : APIBase("user_trophy_get") {
		isQuestion = true;
		AddUserInfoParams();
	}
};

struct APIUserTrophyGetResult : APIResultBase {
protected:
	void Read(const Json& answer) override;
};
