#pragma once

#include "engine/core/Members.h"

#include <string>

// A friend, as the social network lists one.
struct FBFriendData {
	std::string id;
	std::string name;
	RECORD(id, name)
};
