#pragma once

#include "engine/core/Members.h"

#include <string>

enum class KVValueType : int { INT = 0, FLOAT = 1, STRING = 2 };

// A named value of a kind that the server chooses, written as text.
struct KeyValueObj {
	std::string key;
	std::string value;
	KVValueType type = KVValueType::INT;
	RECORD(key, value, type)
};
