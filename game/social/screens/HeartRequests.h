#pragma once

#include "engine/core/Action.h"
#include "game/server/FBAppRequestData.h"

#include <string>
#include <vector>

class Node;

// What friends of the social network want of the player, or have sent.
namespace HeartRequests {
	// Those of a type for the player's account. Nothing follows when they can't be had. A spinner waits at the place.
	void Load(const std::string& type, Node* place, Action<const std::vector<FBAppRequestData>&> onLoaded);
}
