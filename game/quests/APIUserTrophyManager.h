#pragma once

#include "engine/core/Action.h"
#include "engine/storage/Json.h"

#include <map>
#include <optional>

// The cups that the player has won, by restaurant: {"rest_id": 3, "t2": 1} is one of the cup 2.
class APIUserTrophyManager {
public:
	// None after a login or logout, until they were asked for again.
	static inline std::optional<std::map<int, Json>> dicPlayerTrophy{std::in_place};
	static void GetPlayerTrophy(Action<> onloaded = {}, Action<> onfail = {});
};
