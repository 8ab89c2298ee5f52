#pragma once

#include "engine/core/Action.h"
#include "game/server/FBAppRequestData.h"

#include <string>
#include <vector>

class Node;

// What friends of the social network want of the player, or have sent.
namespace HeartRequests {
	// Those of a type for the player's account. When they can't be had, only a tip above the list says so.
	void Load(const std::string& type, Node* list, Action<const std::vector<FBAppRequestData>&> onLoaded);
}
