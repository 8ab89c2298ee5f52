#pragma once

#include "engine/values/Format.h"

#include <typeinfo>

// The game's log, with the class that writes as the source:
//
//	Logger::Instance()->Error<DownloadController>("No answer for {0} after {1} s", file, seconds);
//	// [ERROR] [DownloadController] No answer for map_2 after 5 s
//
// A text without arguments, or one whose places are malformed, is written as it is, since answers of the server are full of
// braces.
class Logger {
public:
	static Logger* Instance();

	template <class Source, class... Values>
	void Debug(std::string_view text, const Values&... values) {
		Write("[DEBUG] [", LogKind::Info, typeid(Source), text, {FormatValue(FormatArgument(values))...});
	}
	template <class Source, class... Values>
	void Warning(std::string_view text, const Values&... values) {
		Write("[WARNING] [", LogKind::Warning, typeid(Source), text, {FormatValue(FormatArgument(values))...});
	}
	template <class Source, class... Values>
	void Error(std::string_view text, const Values&... values) {
		Write("[ERROR] [", LogKind::Error, typeid(Source), text, {FormatValue(FormatArgument(values))...});
	}
	template <class Source, class... Values>
	void Test(std::string_view text, const Values&... values) {
		Write("[TEST] [", LogKind::Info, typeid(Source), text, {FormatValue(FormatArgument(values))...});
	}

private:
	void Write(const char* prefix, LogKind kind, const std::type_info& source, std::string_view text, std::initializer_list<FormatValue> values);
};
