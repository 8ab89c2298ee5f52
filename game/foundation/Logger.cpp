#include "game/foundation/Logger.h"

#include <boost/core/demangle.hpp>

namespace {
	// "QuillBarrow::LogMan" is LogMan.
	std::string ShortName(const std::type_info& type) {
		std::string name = boost::core::demangle(type.name());
		size_t start = name.rfind("::", name.find('<'));
		return start == std::string::npos ? name : name.substr(start + 2);
	}

	std::string Fill(std::string_view text, std::initializer_list<FormatValue> values) {
		if (values.size() > 0) {
			try {
				return FormatList(text, values);
			} catch (const FormatError&) {
			}
		}
		return std::string(text);
	}
}

Logger* Logger::Instance() {
	static Logger logger;
	return &logger;
}

void Logger::Write(const char* prefix, LogKind kind, const std::type_info& source, std::string_view text, std::initializer_list<FormatValue> values) {
	Log::Write(kind, prefix + ShortName(source) + "] " + Fill(text, values));
}
