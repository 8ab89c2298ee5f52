#pragma once

#include "engine/storage/Json.h"

#include <vector>

// Reads and writes JSON texts that are a bare list. Json::ReadPlain wants an object at the top, so the list is put into one, as
// its member "v".
namespace JsonHelper {
	template <class T>
	struct WrapperArray {
		std::vector<T> v;
		RECORD(v)
	};
	template <class T>
	using WrapperList = WrapperArray<T>;

	// Wraps a text that doesn't start with "{".
	std::string FixJson(std::string_view text);

	template <class T>
	std::vector<T> FromArrayJson(std::string_view text) {
		auto wrapper = Json::ReadPlain<WrapperArray<T>>(FixJson(text));
		return wrapper ? std::move(wrapper->v) : std::vector<T>();
	}
	template <class T>
	std::vector<T> FromListJson(std::string_view text) {
		return FromArrayJson<T>(text);
	}

	template <class T>
	std::string ToArrayJson(const std::vector<T>& array, bool prettyPrint = false) {
		return ToJson(WrapperArray<T>{array}, prettyPrint ? JsonLayout::Indented : JsonLayout::Compact);
	}
	template <class T>
	std::string ToListJson(const std::vector<T>& list, bool prettyPrint = false) {
		return ToArrayJson(list, prettyPrint);
	}
}
