#include "game/foundation/ExceptionMan.h"

#include "engine/values/Strings.h"

namespace GlobalQuills {
	std::string ExceptionMan::JoinItems(const std::vector<std::string>& items) {
		std::string text = Strings::Join(items, " | ");
		return text.empty() ? "(Empty log)" : text;
	}

	::Error ExceptionMan::MakeException(const std::string& items) {
		return ::Error("[test]\n\n" + items);
	}

	::Error ExceptionMan::GetException_DeseriError(const std::string&, const std::string& filepath, const std::string& errorFromDeseri) {
		return GetException("Deseri fail: " + errorFromDeseri, "", filepath);
	}
}
