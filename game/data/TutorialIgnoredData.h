#pragma once

#include "engine/core/Members.h"

#include <string>

// The tutorial of this level counts as done for players who have done the one stored under the key.
struct TutorialIgnoredData {
	int rest_id = 0;
	int tier = 0;
	int level = 0;
	std::string ignored_key;
	RECORD(rest_id, tier, level, ignored_key)
};
