#pragma once

#include "engine/values/Format.h"

#include <vector>

// Makes errors whose messages all look alike, for the caller to throw:
//
//	throw GlobalQuills::ExceptionMan::GetException("LoadGameplay with params fail!", rest, level, stage);
//
// Items are texts, numbers, and nullptr for something that is missing.
namespace GlobalQuills::ExceptionMan {
	std::string JoinItems(const std::vector<std::string>& items);
	::Error MakeException(const std::string& items);

	inline std::string ItemText(std::nullptr_t) { return "null"; }
	inline std::string ItemText(const char* item) { return item ? item : "null"; }
	template <class Item>
	std::string ItemText(const Item& item) { return ToText(FormatValue(FormatArgument(item))); }

	// "first | null | 3", or "(Empty log)" without items.
	template <class... Items>
	std::string ConvertParamsLogToString(const Items&... items) {
		return JoinItems({ItemText(items)...});
	}
	template <class... Items>
	::Error GetException(const Items&... items) {
		return MakeException(ConvertParamsLogToString(items...));
	}
	// For a file that couldn't be read as a record. The message doesn't show its content.
	::Error GetException_DeseriError(const std::string& fileContent, const std::string& filepath, const std::string& errorFromDeseri);
	template <class... Items>
	::Error GetException_Bundle(const std::string& filepath, const std::string& assetname, const Items&... items) {
		return GetException(ConvertParamsLogToString(items...), "\nPath: " + filepath, "\nNeeded asset: " + assetname);
	}
	template <class... Items>
	::Error GetException_File(const std::string& filepath, const Items&... items) {
		return GetException(ConvertParamsLogToString(items...) + "\nPath: " + filepath);
	}
}
