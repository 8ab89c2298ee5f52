#pragma once

#include "engine/storage/Json.h"

// How most records of the game are read from JSON and written to it; engine/storage/Json.h tells the rules.
namespace JsonUtils {
	// Nothing for an empty text or null. Raises a JsonError for broken ones.
	template <class T>
	std::optional<T> DeserializeObject(std::string_view text) {
		return Json::Read<T>(text);
	}
	template <class T>
	std::string SerializeObject(const T& value) {
		return ToJson(value);
	}
}
