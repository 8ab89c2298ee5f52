#pragma once

#include "engine/storage/Json.h"

// Records from JSON and back: other names for Json::Read and ToJson, which most of the game calls itself.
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
